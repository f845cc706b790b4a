/*
 * Converts receipts, vouchers and balance into F points, F1 points and F rights. Each conversion
 * supplies a quote that returns either a refusal text or the reply to show, what is taken, what is
 * given and the row to log. The row builders are shared with the sample histories, which pass
 * their own time, so real and sample records have the same fields. All sums are in cents until
 * they are formatted.
 */
import {
  amount,
  amountsOf,
  balanceOf,
  conversionRoutes,
  defineZone,
  logRoutes,
  lotRows,
  lotsFor,
  now,
  sampleLog,
  walletOf,
  type Fields,
  type Member,
} from '../core/index.ts'

// The ways to F points, F1 points and F rights. A point and a right are worth one yuan each.

/** The asset that a request's `credit_type` names. */
export const pointsOf = ({ credit_type }: Fields) => (credit_type === '1' ? 'f1_point' : 'f_point')

const isReceipt = (type = '') => type === 'e_credit' || type === 'credit1'
/**
 * Odd days use e_credit and even days credit1, so the samples show both.
 */
const receiptOn = (day: number) => (day % 2 ? 'e_credit' : 'credit1')
/**
 * Rounds up, so the charge is never less than a tenth: 101 cents cost 11.
 */
const tenth = (num: number) => Math.ceil(num / 10)

/**
 * Every value here is also handed to logRoutes, so a new entry gets its log route without further
 * wiring.
 */
const logs = {
  f1: 'f_shop.to_f1_point_log',
  rights: 'f_shop.to_f_right_list',
  vouchers: 'f_shop.credit_xfj_to_f_point_list',
  purchases: 'f_shop.buy_f_point_log',
}

/** Beside the receipts, a channel takes a tenth of the points in one asset. */
const channels = [
  { channel_type: 1, name: '兑换值', credit: 'exchange_credit' },
  { channel_type: 2, name: '激活额度', credit: 'credit_activate' },
]

/**
 * Here num is the value converted and pieces the quantity of receipts given up for it. The tenth
 * goes into a field named after the asset that paid it, such as loss_exchange_credit. The default
 * time is read anew at each call.
 */
const f1Row = (type: string, num: number, pieces: number, credit: string, at = now()) => ({
  type,
  num: amount(num),
  to_value: amount(num),
  credit_num: amount(pieces),
  credit_value: amount(num),
  [`loss_${credit}`]: amount(tenth(num)),
  create_time: at,
})

const toF1Points = conversionRoutes({
  preview: 'f_shop.to_f1_point_info',
  submit: 'f_shop.to_f1_point',
  records: logs.f1,
  password: 'pay_pass',
  required: ['type', 'channel_type'],
  remark: '仓单兑换F1积分',
  // The amount asked for is the value in points, from which the receipts needed are worked out.
  quote(num, member, { type = '', channel_type }) {
    if (!isReceipt(type)) return '仓单类型有误'
    // A channel_type that matches no channel falls back to the first one, exchange_credit.
    const { credit } = channels.find((one) => `${one.channel_type}` === channel_type) ?? channels[0]!
    const lots = lotsFor(member, type, num)
    // An amount of 0 passes without lots, so the page can be shown before anything is entered.
    if (num && !lots.length) return '可用仓单不足'
    const pieces = lots.reduce((sum, lot) => sum + lot.num, 0)
    // A balance covers ten times itself, as only a tenth is charged: 120.00 allows 1200.00, while
    // 600.00 stops at the cap of 5000.00. The cap ignores the receipts held, which the lots above
    // account for.
    return {
      reply: {
        channel_types: channels.map(({ channel_type, name }) => ({ channel_type, name })),
        max_num: amount(Math.min(500_000, balanceOf(member, credit) * 10)),
        num: amount(num),
        exchange_value: amount(num),
        [`loss_${credit}`]: amount(tenth(num)),
        loss_credit_value: amount(num),
        wallet_info: lotRows(lots),
      },
      takes: { [type]: pieces, [credit]: tenth(num) },
      gives: { f1_point: num },
      row: f1Row(type, num, pieces, credit),
    }
  },
})

/**
 * Both factors are in cents, so the product is divided by 100 once: 2.00 pieces at 12.50 are 200 *
 * 1250 / 100 = 2500, or 25.00.
 */
const valueAt = (num: number, price: number) => Math.round((num * price) / 100)

/**
 * Takes the quantity and the price per piece; the rights equal their value, and the activation
 * charge is a tenth of that.
 */
const rightsRow = (type: string, num: number, price: number, at = now()) => ({
  type,
  walletprice: amount(price),
  num: amount(num),
  credit_activate: amount(tenth(valueAt(num, price))),
  f_right: amount(valueAt(num, price)),
  create_time: at,
})

const toRights = conversionRoutes({
  preview: 'f_shop.to_f_right_info',
  submit: 'f_shop.to_f_right_submit',
  records: logs.rights,
  password: 'pay_pass',
  required: ['type', 'walletid'],
  remark: '仓单兑换F权益',
  quote(num, member, { type = '', walletid }) {
    if (!isReceipt(type)) return '仓单类型有误'
    const wallet = walletOf(member, walletid)
    // Without a wallet there is no price to quote. An amount of 0 then gets an empty preview that
    // takes nothing, and any other amount is refused.
    if (!wallet) return num ? '请先选择钱包价位' : { reply: {}, takes: { [type]: 0, credit_activate: 0 } }
    // Checked against the chosen wallet alone, since the price is that wallet's and receipts in
    // other wallets don't count.
    if (num > balanceOf(wallet, type)) return '该钱包可用数量不足'
    const value = valueAt(num, wallet.price)
    // The same row goes into the preview and into the log, so the member sees the figures that are
    // recorded.
    const row = rightsRow(type, num, wallet.price)
    return {
      reply: { info: { ...row, values: amount(value), price: row.walletprice } },
      takes: { [type]: num, credit_activate: tenth(value) },
      gives: { f_right: value },
      row,
    }
  },
})

/** A point costs one voucher or one yuan, and half a right. */
const rightsFor = (num: number) => Math.ceil(num / 2)
/**
 * Half a right goes with each point, so the rights held cover twice their number: 100.00 vouchers
 * and 30.00 rights allow 60.00 points.
 */
const mostFor = (member: Member, credit: string) =>
  amount(Math.min(balanceOf(member, credit), balanceOf(member, 'f_right') * 2))

const voucherRow = (credit_type: number, num: number, at = now()) => ({
  credit_type,
  f_point: amount(num),
  to_value: amount(num),
  credit_xfj: amount(num),
  f_right: amount(rightsFor(num)),
  create_time: at,
})

const fromVouchers = conversionRoutes({
  preview: 'f_shop.credit_xfj_to_f_point_page',
  submit: 'f_shop.credit_xfj_to_f_point_submit',
  records: logs.vouchers,
  password: 'pay_pass',
  required: ['credit_type'],
  remark: '消费券兑换',
  // Fields are read here for credit_type, which picks the points to give: '1' means F1 points and
  // anything else F points. An odd number of cents rounds the rights up, so 101 vouchers take 51.
  quote: (num, member, fields) => ({
    reply: {
      ...amountsOf(member, ['credit_xfj', 'f_right']),
      max_buy: mostFor(member, 'credit_xfj'),
      loss_credit_xfj: amount(num),
      loss_f_right: amount(rightsFor(num)),
      values: amount(num),
    },
    takes: { credit_xfj: num, f_right: rightsFor(num) },
    gives: { [pointsOf(fields)]: num },
    row: voucherRow(Number(fields.credit_type), num),
  }),
})

const purchaseRow = (num: number, at = now()) => ({
  num: amount(num),
  money: amount(num),
  loss_f_right: amount(rightsFor(num)),
  create_time: at,
})

/** The page and the preview of a purchase differ only in their name for the limit. */
const purchase = (preview: string, limit: string) =>
  conversionRoutes({
    preview,
    submit: 'f_shop.buy_f_point_submit',
    records: logs.purchases,
    password: 'pay_pass',
    remark: '购买F积分',
    // The limit's name is a computed key, as the two preview routes expect it under different
    // names; what is taken and given is the same for both.
    quote: (num, member) => ({
      reply: {
        ...amountsOf(member, ['f_right', 'f_point']),
        [limit]: mostFor(member, 'credit2'),
        loss_f_right: amount(rightsFor(num)),
        credit: amount(num),
      },
      takes: { credit2: num, f_right: rightsFor(num) },
      gives: { f_point: num },
      row: purchaseRow(num),
    }),
  })

/**
 * Runs from 2000 to 10000 cents in steps of 2000: day 7 gives 6000.
 */
const sampleAmount = (day: number) => 2000 * (1 + (day % 5))

/**
 * Both purchase calls name the same submit and log routes. That does no harm to the result, as
 * their quotes differ only in the reply.
 */
export default defineZone({
  routes: {
    ...toF1Points,
    ...toRights,
    ...fromVouchers,
    ...purchase('f_shop.buy_f_point_page', 'max_buy'),
    ...purchase('f_shop.buy_f_point_info', 'max_exchange'),
    ...logRoutes(...Object.values(logs)),
  },
  history: [
    sampleLog(logs.f1, (day, at) =>
      f1Row(receiptOn(day), sampleAmount(day), sampleAmount(day) / 12.5, channels[day % 3 ? 0 : 1]!.credit, at),
    ),
    sampleLog(logs.rights, (day, at) => rightsRow(receiptOn(day), sampleAmount(day) / 10, day % 3 ? 1250 : 880, at)),
    sampleLog(logs.vouchers, (day, at) => voucherRow(day % 2, sampleAmount(day), at)),
    sampleLog(logs.purchases, (day, at) => purchaseRow(sampleAmount(day), at)),
  ],
  menu: { F商城: { 购买F积分: 'fshop/fquanyi/buy/apply' } },
})
