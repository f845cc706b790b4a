/*
 * Turns T points into T or E receipts one for one and charges the fee to credit2. Two pairs of
 * preview and submit routes share one `quote`, differing in the receipt given and the shape of the
 * reply. Both write to the same log, whose rows hold only quantity, fee and time.
 */
import {
  amount,
  amountOf,
  conversionRoutes,
  defineZone,
  done,
  forMembers,
  logRoutes,
  now,
  sampleGifts,
  sampleLedger,
  sampleLog,
  sampleReleaseId,
  sampleReleases,
  worth,
} from '../core/index.ts'

// T points become receipts one for one, for a fee in money.

const records = 'hui_shop.f_expense_to_e_list'
/**
 * Read in two ways: as a fee of 0.05 for each receipt in the replies, and as 5 percent in `feeOf`.
 */
const feeEach = 5
/**
 * Rounded up, so even the smallest conversion costs something: 400 costs 20, 410 costs 21.
 */
const feeOf = (num: number) => Math.ceil((num * feeEach) / 100)
const rowOf = (num: number, at = now()) => ({
  change_num: amount(num),
  fee_price_all: amount(feeOf(num)),
  create_time: at,
})

/**
 * Points and fee are taken together from two balances. `receipt` is the name of the credit to be
 * raised, used as a computed key.
 */
const quote = (receipt: string, num: number, reply: object) => ({
  reply,
  takes: { f_expense_credit: num, credit2: feeOf(num) },
  gives: { [receipt]: num },
  row: rowOf(num),
})

export default defineZone({
  routes: {
    ...forMembers({
      'hui_shop.f_expense_credit_detail': (_, member) =>
        done({
          detail: Object.fromEntries(
            ['f_expense_credit', 'frozen_f_expense_credit'].flatMap((credit) => [
              [credit, amountOf(member, credit)],
              [`${credit}_price`, amount(worth(member, credit))],
            ]),
          ),
        }),
    }),
    ...conversionRoutes({
      preview: 'member.f_expense_credit_to_credit1_info',
      submit: 'member.f_expense_credit_to_credit1_submit',
      records,
      required: ['walletid'],
      remark: 'T积分兑换T仓单',
      // The reply nests its figures under `info`, the E receipt route under `detail`; apart from
      // that the two quotes differ only in the credit.
      quote: (num) => quote('credit1', num, { info: { fee: amount(feeOf(num)), fee_ratio: amount(feeEach) } }),
    }),
    ...conversionRoutes({
      preview: 'hui_shop.f_expense_to_e_credit_detail',
      submit: 'hui_shop.f_expense_to_e_credit',
      records,
      quantity: 'change_num',
      required: ['walletid'],
      remark: 'T积分兑换E仓单',
      quote: (num) =>
        quote('e_credit', num, { detail: { fee_price_all: amount(feeOf(num)), fee_price: amount(feeEach) } }),
    }),
    ...logRoutes(records),
  },
  history: [
    sampleReleases('f_expense_credit', 18, (day) => ({ from_type: [2, 10, 2, 10, 9, 3, 1][day % 7] })),
    sampleGifts('f_expense_credit'),
    sampleLog(records, (day, at) => rowOf(400 * (1 + (day % 5)), at)),
    sampleLedger('hg_contribution', [
      ['dezo订单赠送贡献值', 1280],
      ['渠道贡献奖励', 460],
      ['参与分红消耗', -600],
    ]),
  ],
  menu: {
    dezo: {
      T积分兑换E仓单: 'huigou/fpoints/duihuan/apply',
      兑换E仓单明细: 'huigou/fpoints/duihuan/records',
      惠购贡献值: 'huigou/contribute/index',
    },
  },
  samples: {
    'huigou/fpoints/release/detail': `id=${sampleReleaseId(3, 18, 2)}&sn=SF2026${sampleReleaseId(3, 18, 2).padStart(8, '0')}`,
  },
})
