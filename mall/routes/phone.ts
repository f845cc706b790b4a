import { settle } from '../payment.ts'
import { forMembers, done } from '../reply.ts'

/** What the tester's phone tells the mall. */
export const phone = forMembers({
  /** An order's number is its `prepayid`, too. */
  'sample.chat_paid': ({ prepayid }, { orders }) => {
    const order = orders.find(({ ordersn, status }) => ordersn === prepayid && status === 0)
    if (order) settle(order, 21)
    return done()
  },
})
