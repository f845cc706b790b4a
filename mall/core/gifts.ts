import { now } from './clock.ts'
import { log, type LogRow } from './logs.ts'
import type { Member } from './members.ts'
import type { Session } from './session.ts'

type Side = Pick<Member, 'mid' | 'mobile'>

/** Whom a gift goes to, or why it is refused. */
export function receiverOf({ members }: Session, giver: Member, mobile = '') {
  if (giver.is_transfer_black) return '您的账户暂不能转赠'
  const friend = members.find((one) => one.mobile && one.mobile === mobile.trim())
  return !friend ? '该用户不存在' : friend === giver ? '不能转赠给自己' : friend
}

/** What a row of `member.bestow_log` says about the two sides, as `reader` sees it. */
export const giftRow = (reader: Side, giver: Side, receiver: Side, at = now()) => ({
  user_type: reader === giver ? 1 : 2,
  is_dec_user: reader === giver,
  dec_user: { mobile: giver.mobile },
  inc_user: { mobile: receiver.mobile },
  create_time: at,
})

/** The same for `auction.fuel.fuel_transfer_list`. */
export const fuelGiftRow = (reader: Side, giver: Side, receiver: Side, at = now()) => ({
  transfer_type: reader === giver ? 1 : 2,
  gain_user_id: receiver.mid,
  sale_user: { mobile: giver.mobile },
  buy_user: { mobile: receiver.mobile },
  create_time: at,
})

/** Writes a gift into the records of both sides. */
export function logGift(giver: Member, receiver: Member, gift: LogRow) {
  for (const member of [giver, receiver])
    log(member, 'member.bestow_log', { ...gift, ...giftRow(member, giver, receiver) })
}
