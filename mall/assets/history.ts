/*
 * Supplies the made-up past of the asset ledgers and logs, so that members with a history have
 * something to list. Repeating movements become one ledger per asset, and a few members get extra
 * entries of their own. Log rows are generated from the day number, with no randomness, so the
 * same day gives the same quantities. Each log is stored under a route name, and its rows must
 * have the fields that the reply of that route shows.
 */
import {
  amount,
  daysAgo,
  defineZone,
  fuelGiftRow,
  move,
  sampleBalance,
  sampleGifts,
  sampleGiftSides,
  sampleLedger,
  sampleLog,
  sampleReleases,
  type LogRow,
} from '../core/index.ts'

/** How each asset comes and goes, over and over: what happened, and how much in hundredths. */
const movements: Record<string, [remark: string, amount: number][]> = {
  credit2: [
    ['入金', 100000],
    ['商城购物，订单SC20261103184520887431', -12900],
    ['出金', -50000],
    ['入金', 30000],
    ['订单退款', 5990],
    ['出金', -20000],
    ['摘挂退回', 36000],
    ['手续费支出', -300],
    ['挂单冻结', -36000],
    ['修正金额', 1],
  ],
  fuel: [
    ['仓单兑换燃料', 1250],
    ['燃料释放', 860],
    ['参与团购消耗', -300],
  ],
  credit1: [
    ['T仓单提货', -400],
    ['E仓单转换', 500],
    ['购物赠送T仓单', 800],
    ['兑换燃料', -150],
  ],
  expense_credit: [
    ['兑换为E仓单', -1500],
    ['消费积分释放', 1200],
    ['E购订单赠送消费积分', 3680],
    ['活动核对，无变动', 0],
  ],
  e_credit: [
    ['E购订单赠送E仓单', 1280],
    ['消费积分兑换', 1500],
    ['转换为T仓单', -500],
  ],
  l_e_credit: [
    ['购物锁仓', 960],
    ['划转E仓单', -240],
  ],
  f_e_credit: [
    ['活动赠送，存入冻结库', 450],
    ['锁仓库划转', 240],
    ['兑出至岑衡所', -360],
  ],
  f_expense_credit: [
    ['dezo订单赠送T积分', 680],
    ['T积分释放', 320],
    ['兑换为T仓单', -400],
  ],
  frozen_e_credit: [
    ['购物赠送，待释放', 320],
    ['活动加赠，待释放', 150],
  ],
  frozen_l_e_credit: [['锁仓中，待释放', 260]],
  frozen_f_e_credit: [['活动加赠，待释放', 140]],
  frozen_credit1: [['购物赠送，待释放', 120]],
  frozen_f_expense_credit: [['dezo订单赠送，待释放', 180]],
  green_credit: [
    ['解锁绿色积分', 2400],
    ['兑换区购物抵扣', -1880],
  ],
  contribution: [
    ['摘挂成交奖励', 560],
    ['团队贡献奖励', 1280],
    ['预约场次消耗', -300],
  ],
  a_credit: [
    ['购买A仓单', 1000],
    ['闪兑A仓单', -300],
  ],
  equity_credit: [
    ['拼购获得权益值', 2000],
    ['购买A仓单消耗', -1000],
  ],
  tihuoquan: [
    ['购物赠送提货券', 2500],
    ['兑换区购物抵扣', -1880],
  ],
}

/**
 * Shared generator for the conversion logs: it derives one base quantity per day, and each caller
 * scales it to its own rates. With a base of 200, the E to T conversion shows 20,000 converted,
 * 19,400 gained and a fee of 600, so the three per cent adds up. Keep the multipliers of a row
 * consistent when you change one.
 */
const conversions = (route: string, row: (sample: { day: number; at: string; num: number; fee: string }) => LogRow) =>
  sampleLog(route, (day, at) => {
    // Runs through 100 to 900 and starts again every nine days: day 10 gives 200.
    const num = 100 * (1 + (day % 9))
    return row({ day, at, num, fee: amount(num * 3) })
  })

/**
 * Quantities run from 200 to 900 in a cycle of eight days, so day 9 gives 300. Even days carry a
 * fee and odd days none, which puts both cases in the list.
 */
const giftAmounts = (day: number) => ({ num: amount(100 * (2 + (day % 8))), fee_num: day % 2 ? '0.00' : '1.50' })

export default defineZone({
  history: [
    sampleBalance('credit_xfj', 30_000),
    sampleBalance('pack_credit', 1888),
    sampleBalance('frozen_credit2', 36_000),
    ...Object.entries(movements).map(([credit, entries]) => sampleLedger(credit, entries)),
    {
      of: ['credit2'],
      // Only the member with mid 2 gets this refund, dated twelve days back. For others the
      // condition stops before the move.
      create: (member) => member.mid === 2 && move(member, 'credit2', 80_000, '订单退款', daysAgo(12)),
    },
    {
      // A very long ledger, to scroll through.
      of: ['fuel'],
      create(member) {
        if (member.mid !== 6) return
        // Counts down so that the movements are made oldest first: the first lies about 333 days
        // back and the last four hours. Every third one spends 300 and the others gain 1250. The
        // run opens with two gains (2000 and 1999) before the first spending at 1998, so it pays
        // for its own outgoings.
        for (let n = 2000; n > 0; n--)
          move(member, 'fuel', n % 3 ? 1250 : -300, `第${n}笔${n % 3 ? '释放' : '消耗'}`, daysAgo(n / 6))
      },
    },

    sampleReleases('expense_credit', 14),
    sampleReleases('fuel', 4),
    sampleReleases('contribution', 12),

    sampleGifts('credit1'),
    sampleGifts('expense_credit'),
    sampleLog('auction.fuel.fuel_transfer_list', (day, at, member) => {
      // The amounts are spread after the shared row, so they replace any fields of the same name
      // in it.
      const { giver, receiver } = sampleGiftSides(member, day)
      return { ...fuelGiftRow(member, giver, receiver, at), ...giftAmounts(day), remark: day % 4 ? '' : '生日快乐' }
    }),
    sampleLog('a_credit.transfer_log', (day, at, member) => {
      // The direction is found by comparing the member with the giver as objects, so the giver
      // must be the very member passed in, not a copy.
      const { giver, receiver } = sampleGiftSides(member, day)
      // On day 3 this is 2000, with a fee of 40 and 2040 in all, the two per cent being paid on
      // top.
      const num = 500 * (1 + (day % 8))
      return {
        num: amount(num),
        fee_num: amount(num * 0.02),
        real_num: amount(num * 1.02),
        transfer_type: member === giver ? 1 : 2,
        is_dec_user: member === giver,
        mobile: giver.mobile,
        gain_mobile: receiver.mobile,
        create_time: at,
      }
    }),

    conversions('e_shop.expense_to_e_list', ({ at, num, fee }) => ({
      change_num: amount(num * 100),
      remark: '消费积分按1:1兑换E仓单',
      fee_price_all: fee,
      create_time: at,
    })),
    conversions('member.e_credit_to_credit1_list', ({ at, num, fee }) => ({
      walletprice: '12.50',
      num: amount(num * 100),
      credit1_num: amount(num * 97),
      fee_sum: fee,
      createtime: at,
    })),
    conversions('auction.fuel.to_fuel_list', ({ day, at, num }) => ({
      type: day % 5 ? 'credit1' : 'e_credit',
      walletprice: '8.80',
      num: amount(num * 100),
      credit_activate: day % 2 ? '0.00' : amount(num * 10),
      fuel: amount(num * 250),
      createtime: at,
    })),
    conversions('a_credit.buy_log', ({ at, num }) => ({
      num: amount(num * 10),
      values: amount(num * 62),
      fee: amount(num * 0.62),
      loss_equity_credit: amount(num * 10),
      create_time: at,
    })),
    conversions('a_credit.change_log', ({ at, num }) => ({
      a_credit_price: '6.20',
      num: amount(num * 5),
      fee: amount(num * 0.93),
      real_num: amount(num * 30.07),
      create_time: at,
    })),
    conversions('member.fuel.credit1_to_fuel_log', ({ at, num }) => ({
      type: 'fuel',
      remark: 'T仓单兑换燃料',
      date: at,
      price: amount(num * 25),
    })),
    conversions('member.send_hxq_stock_log', ({ day, at, num }) => ({
      type: day % 4 ? 2 : 1,
      credit_type: 'credit1',
      remark: day % 4 ? 'T仓单兑出至岑衡所' : '岑衡所兑入T仓单',
      createtime: at,
      num: amount(day % 4 ? -num * 20 : num * 30),
    })),
    conversions('gather.fuel.fuel_free_log_list', ({ day, at, num }) => ({
      order_sn: day % 6 ? `JC${20260000 + day}` : '',
      remark: '燃料解仓释放',
      send_time: at,
      send_amount: amount(num * 5),
      amount: amount(num * 150),
    })),
  ],
})
