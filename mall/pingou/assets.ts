import {
  amount,
  amountOf,
  amountsOf,
  conversionRoutes,
  defineZone,
  done,
  forMembers,
  fuelGiftRow,
  giftRoutes,
  logRoutes,
  now,
  sampleGiftSides,
  sampleLedger,
  sampleLog,
  sampleReleaseId,
  sampleReleases,
} from '../core/index.ts'

const shown = `credit2 credit_xfj coupon delivery_coupon credit1 e_credit a_credit f_expense_credit shop_credit fuel
  pg_contribution equity_credit green_credit f_right f1_point dividend_credit`.split(/\s+/)

const giftLog = 'auction.pg_contribution.fuel_transfer_list'
const exchangeLog = 'groupbuy.pg_contribution_to_f_right_log'
const releaseSeries = 19

const gift = giftRoutes({
  credit: 'pg_contribution',
  preview: 'auction.pg_contribution.detail',
  submit: 'auction.pg_contribution.pg_contribution_transfer',
  records: giftLog,
  quantity: 'transfer_num',
  mobile: 'transfer_mobile',
  feeRate: 0.02,
  reply: ({ balance, fee, total }) => ({ info: { pg_contribution: balance, fee, real_num: total } }),
  sides: fuelGiftRow,
})

/** One contribution value is worth one yuan and gives half an F right. */
const exchangeRow = (num: number, create_time: string) => ({
  price: amount(num),
  f_right: amount(Math.floor(num / 2)),
  pg_contribution: amount(num),
  create_time,
})

const toRights = conversionRoutes({
  preview: 'groupbuy.pg_contribution_to_f_right_page',
  submit: 'groupbuy.pg_contribution_to_f_right_submit',
  records: exchangeLog,
  password: 'pay_pass',
  remark: '拼购贡献值兑换F权益',
  quote(num, member) {
    const row = exchangeRow(num, now())
    return {
      reply: {
        ...amountsOf(member, ['pg_contribution', 'f_right']),
        max: amountOf(member, 'pg_contribution'),
        price: row.price,
        get_f_right: row.f_right,
        loss_pg_contribution: row.pg_contribution,
      },
      takes: { pg_contribution: num },
      gives: { f_right: Math.floor(num / 2) },
      row,
    }
  },
})

export default defineZone({
  routes: {
    ...forMembers({
      'groupbuy.get_userinfo': (_, member) =>
        done({ userinfo: { ...amountsOf(member, shown), create_activate: amountOf(member, 'credit_activate') } }),
      'auction.coupon_detail': (_, member) => done({ info: amountsOf(member, ['coupon', 'frozen_coupon']) }),
    }),
    ...gift,
    ...toRights,
    ...logRoutes(giftLog, exchangeLog),
  },
  history: [
    sampleLedger('pg_contribution', [
      ['贡献值商城购物赠送', 4950],
      ['品宣贡献值划转', 2000],
      ['拼购贡献值兑换F权益', -3000],
    ]),
    sampleLedger('coupon', [
      ['购物券每日释放', 3600],
      ['中奖库提货赠送', 1580],
      ['兑换商城兑换商品', -2990],
    ]),
    sampleLedger('delivery_coupon', [
      ['拼中赠送提货券', 3800],
      ['兑换商城兑换商品', -1990],
    ]),
    sampleLedger('quota_credit', [
      ['每日发放拼购额度', 500],
      ['参与拼购', -100],
      ['参与拼购', -200],
    ]),
    sampleReleases('coupon', releaseSeries),
    sampleLog(exchangeLog, (day, at) => exchangeRow(1000 * (1 + (day % 6)), at)),
    sampleLog(giftLog, (day, at, member) => {
      const { giver, receiver } = sampleGiftSides(member, day)
      const num = 500 * (2 + (day % 8))
      const remark = day % 4 ? '' : '一起来拼购'
      return { ...fuelGiftRow(member, giver, receiver, at), num: amount(num), fee_num: amount(num / 50), remark }
    }),
  ],
  menu: { 拼购: { 拼购额度: 'pingou/mine/limit', 拼购贡献值转赠: 'pingou/contribute/gift/apply' } },
  samples: { 'pingou/buyquan/release/detail': `id=${sampleReleaseId(3, releaseSeries, 9)}&sn=SF202600319109` },
})
