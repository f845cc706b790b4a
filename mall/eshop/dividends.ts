/*
 * Shows a member's dividends with their totals, lists commissions and transfers, and lets members
 * transfer `pack_credit`. The log names serve both as routes and as the keys under which the
 * sample rows are written, so the two sides must use the same constants. Transfers, new and
 * sampled, get their two parties from `sides`.
 */
import {
  amount,
  avatar,
  defineZone,
  done,
  forMembers,
  fuelGiftRow,
  giftRoutes,
  logOf,
  logRoutes,
  page,
  sampleGiftSides,
  sampleLedger,
  sampleLog,
  search,
  sumOf,
  type LogRow,
  type Member,
} from '../core/index.ts'

const [dividends, commissions, gifts] = [
  'e_shop.share_list',
  'e_shop.fee_share_list',
  'e_shop.pack_credit.transfer_list',
]
/**
 * Dividend rows carry one of these as `award_type`; the summary uses them to pick rows and to name
 * its totals.
 */
const assets = ['e_credit', 'expense_credit', 'f_expense_credit']

/** The newest payout counts as today's. */
const totals = (name: string, rows: LogRow[], field: string) => ({
  [`today_${name}`]: sumOf(rows.slice(0, 1), field),
  [`all_${name}`]: sumOf(rows, field),
})

/**
 * Merges many small objects into one flat reply. For `e_credit` they add `today_e_credit`,
 * `all_e_credit` and the same pair for `e_credit_price`. The rows must come newest first, as
 * today's figure is read from the first one.
 */
function summary(member: Member) {
  const ofAsset = (award_type: string) => search(logOf(member, dividends), { award_type })
  return Object.assign(
    {
      level_name: member.hasHistory ? '金牌合伙人' : '',
      is_show_check_flowing: member.hasHistory ? 1 : 0,
      check_flowing: '18620.00',
    },
    ...['sum_award', 'pack_credit_award', 'shop_credit_award'].map((field) =>
      totals(field, logOf(member, commissions), field),
    ),
    ...assets.flatMap((credit) => [
      totals(credit, ofAsset(credit), 'award'),
      totals(`${credit}_price`, ofAsset(credit), 'award_price'),
    ]),
  )
}

const party = (side: { mid: number; mobile: string; nickname?: string }) => ({
  mobile: side.mobile,
  nickname: side.nickname ?? '澜禾会员',
  avatar: avatar(side.mid),
})
/**
 * The spread comes first so that `sale_user` and `buy_user` replace any fields of the same name
 * from `fuelGiftRow`.
 */
const sides: typeof fuelGiftRow = (reader, giver, receiver, at) => ({
  ...fuelGiftRow(reader, giver, receiver, at),
  sale_user: party(giver),
  buy_user: party(receiver),
})

export default defineZone({
  routes: {
    ...forMembers({
      // The summary covers the member's whole log, whereas the page holds just the rows that match
      // the request's fields.
      [dividends]: (fields, member) =>
        done({ info: summary(member), ...page(search(logOf(member, dividends), fields), fields) }),
    }),
    ...logRoutes(commissions, gifts),
    ...giftRoutes({
      credit: 'pack_credit',
      preview: 'e_shop.pack_credit.detail',
      submit: 'e_shop.pack_credit.transfer',
      records: gifts,
      quantity: 'transfer_num',
      mobile: 'transfer_mobile',
      feeRate: 0.02,
      reply: ({ balance, fee }) => ({ info: { pack_credit: balance, transfer_fee_num: fee } }),
      sides,
    }),
  },
  history: [
    sampleLog(commissions, (day, at) => ({
      text: day % 2 ? '渠道业绩分红' : '全网加权分红',
      create_time: at,
      sum_award: amount(1860 + day * 37),
      pack_credit_award: amount(day % 4 ? 420 + day * 9 : 0),
      shop_credit_award: amount(210 + day * 5),
    })),
    sampleLog(dividends, (day, at) => ({
      award_type: assets[day % 3],
      text: '每日等级分红',
      create_time: at,
      award: amount(120 + day * 7),
      award_price: amount((120 + day * 7) * 11),
    })),
    sampleLog(gifts, (day, at, member) => {
      // The sample fee keeps to the 2% of real transfers: on day 5 the number is 1000 and the fee
      // 20.
      const { giver, receiver } = sampleGiftSides(member, day)
      return {
        ...sides(member, giver, receiver, at),
        num: amount(500 * (1 + (day % 4))),
        fee_num: amount(10 * (1 + (day % 4))),
      }
    }),
    sampleLedger('pack_credit', [
      ['佣金分红', 680],
      ['购物抵扣', -500],
    ]),
  ],
})
