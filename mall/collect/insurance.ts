/*
 * Keeps the policies that members hold on sessions and shows them as a list or singly. The order
 * book is exported because buying happens in `hub.ts`, which charges `premium` and adds a policy
 * of status 1.
 */
import { daysAgo, defineZone, done, forMembers, orderBook, page, requires, type BookedOrder } from '../core/index.ts'
import { sessionById, sessionId, type GroupSession } from './sessions.ts'

/** What insuring a session costs, in T receipts. */
export const premium = '2.00'

/** Status 1: insured; 2: paid out. */
interface Policy extends BookedOrder {
  session: GroupSession
}

/**
 * Rounds are hours, so steps of 48 match the two days between the creation times: round -120 goes
 * with five days ago. Kind 1 makes all of them premium sessions.
 */
export const policies = orderBook<Policy>('BX', 82_001, ({ hasHistory }) =>
  (hasHistory ? [2, 1, 1] : []).map((status, n) => ({
    status,
    session: sessionById(sessionId(48 * n - 120, 1))!,
    create_time: daysAgo(5 - 2 * n),
  })),
)

/**
 * The payout fields exist only at status 2; otherwise `false` is spread, which adds nothing.
 */
const rowOf = ({ id, order_sn, status, session, create_time }: Policy) => ({
  id,
  sn: order_sn,
  session_sn: `CC${session.id}`,
  create_time,
  price: premium,
  compensate_name: status === 2 ? '已赔付' : '已投保',
  compensate_credit: '30.00',
  ...(status === 2 && { is_compensate: 1, compensate_price: '24.00', compensate_time: daysAgo(4) }),
})

export default defineZone({
  routes: forMembers({
    'gather.insurance.insure_list': requires(['page'], ({ list_status, ...fields }, member) => {
      const found = policies.of(member).filter(({ status }) => !list_status || status === Number(list_status))
      return done(page(found.map(rowOf), fields))
    }),
    'gather.insurance.insure_info': policies.any((policy) => {
      const { title, period } = policy.session
      return done({ info: rowOf(policy), list: [{ period_name: `${title} ${period}期`, credit_all: '30.00' }] })
    }, 'insure_id'),
  }),
  samples: { 'collect/insure/detail': ['id=82001', 'id=82002'] },
})
