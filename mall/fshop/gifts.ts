/*
 * Sets up gifts of three point assets between members, each with a preview, a submission and a
 * log. Two of them share the same routes: a request with credit_type 1 is taken over by the F1
 * version, which keeps its own log.
 */
import { amount, defineZone, fuelGiftRow, giftRoutes, logRoutes, sampleGiftSides, sampleLog } from '../core/index.ts'

const pointLog = 'f_shop.transfer_log'
/** Gifts of F1 points are kept apart, and listed by the same route. */
const f1Log = `${pointLog}.f1`
const valueLog = 'f_shop.exchange_credit_transfer_log'

/**
 * Reader and giver are compared by identity, so both must be the same member object for the flag
 * to be true.
 */
const sides: typeof fuelGiftRow = (reader, giver, ...rest) => ({
  ...fuelGiftRow(reader, giver, ...rest),
  is_dec_user: reader === giver,
})

const pointGift = (credit: string, records: string) =>
  giftRoutes({
    credit,
    preview: 'f_shop.transfer_page',
    submit: 'f_shop.transfer_submit',
    records,
    password: 'pay_pass',
    feeRate: 0.02,
    feeCredit: 'credit2',
    // The balance is returned as f_point for F1 points as well, because both use this reply.
    reply: ({ balance, fee }) => ({ f_point: balance, fee }),
    sides,
  })

export default defineZone({
  routes: {
    ...pointGift('f_point', pointLog),
    ...giftRoutes({
      credit: 'exchange_credit',
      preview: 'f_shop.exchange_credit_transfer_page',
      submit: 'f_shop.exchange_credit_transfer_submit',
      records: valueLog,
      password: 'pay_pass',
      reply: ({ balance }) => ({ exchange_credit: balance }),
      sides,
    }),
    ...logRoutes(pointLog, valueLog),
  },
  overrides: [
    { when: { credit_type: '1' }, routes: { ...pointGift('f1_point', f1Log), [pointLog]: logRoutes(f1Log)[f1Log]! } },
  ],
  history: [pointLog, f1Log, valueLog].map((route, n) =>
    sampleLog(route, (day, at, member) => {
      const { giver, receiver } = sampleGiftSides(member, day)
      // Adding n makes the three logs differ: day 1 gives 1000, 1500 and 2000 cents.
      const num = 500 * (1 + ((day + n) % 6))
      return { ...sides(member, giver, receiver, at), num: amount(num), fee_num: amount(day % 4 ? num * 0.02 : 0) }
    }),
  ),
})
