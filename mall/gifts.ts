import { log, now, type LogRow, type Member } from './member.ts'
import type { Visit } from './visit.ts'

/** Whom a gift goes to, or why it can't be. */
export function receiverOf({ members }: Visit, giver: Member, mobile = '') {
  if (giver.is_transfer_black) return '您的账户暂不能转赠'
  const friend = members.find((one) => one.mobile && one.mobile === mobile.trim())
  return !friend ? '该用户不存在' : friend === giver ? '不能转赠给自己' : friend
}

/** Writes a gift into the records of both sides. */
export function tellGift(giver: Member, receiver: Member, gift: LogRow, at = now()) {
  for (const member of [giver, receiver])
    log(member, 'member.bestow_log', {
      ...gift,
      user_type: member === giver ? 1 : 2,
      is_dec_user: member === giver,
      dec_user: { mobile: giver.mobile },
      inc_user: { mobile: receiver.mobile },
      create_time: at,
    })
}

/** The same for fuel, which has records of its own. */
export function tellFuelGift(giver: Member, receiver: Member, gift: LogRow, at = now()) {
  for (const member of [giver, receiver])
    log(member, 'auction.fuel.fuel_transfer_list', {
      ...gift,
      transfer_type: member === giver ? 1 : 2,
      gain_user_id: receiver.mid,
      sale_user: { mobile: giver.mobile },
      buy_user: { mobile: receiver.mobile },
      create_time: at,
    })
}
