import { defineZone, memberState, sampleAddresses, sampleMember, signed, verified, type Member } from '../core/index.ts'
import { ordersOf } from '../core/shop/index.ts'

/** Has an unpaid listing order. */
export const DEBTOR = 211
/** Has no address yet, and is admitted to the sessions only after a purchase in the main mall. */
const NEWCOMER = 212
/** Owes a delivery, and sees the sessions without pre-orders. */
const DELIVERER = 4

/** The member has taken goods in the delivery session during this visit. */
export const deliveryOf = memberState(() => ({ isDone: false }))

export const standingOf = (member: Member) => ({
  owesDelivery: member.mid === DELIVERER && !deliveryOf(member).isDone,
  takesPreorders: member.mid !== DELIVERER,
  isQualified: member.mid !== NEWCOMER || ordersOf(member).some(({ status }) => status > 0),
})

const trader = (name: string, idcard: string, cardno: string) => ({
  ...verified(name, idcard),
  ...signed(name, cardno),
})

export default defineZone({
  members: () => [
    sampleMember(DEBTOR, '方未迟', {
      ...trader('方未迟', '440306198809172134', '6222023602821100017'),
      addresses: sampleAddresses(4).map((address) => ({ ...address, realname: '方未迟', mobile: '13800000211' })),
      hasHistory: true,
    }),
    sampleMember(NEWCOMER, '叶新来', trader('叶新来', '440104197512300037', '6222023602821200025')),
  ],
})
