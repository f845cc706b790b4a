/*
 * Answers the user info route with the member's balances and seeds the ledgers of the F-mall's
 * assets. The combined F1 figure is added up from the raw balances and formatted afterwards,
 * because formatted amounts are text and would be joined instead of added. In the ledgers a
 * negative number is an outflow.
 */
import {
  amount,
  amountOf,
  amountsOf,
  balanceOf,
  defineZone,
  done,
  forMembers,
  sampleBalance,
  sampleLedger,
} from '../core/index.ts'

/**
 * Split on any run of white space, as the list spans two lines and the second is indented. White
 * space at either end would add an empty name.
 */
const shown = `credit2 f_point f1_point frozen_f1_point f_credit f_right exchange_credit green_credit credit1 e_credit
  credit_xfj expense_credit a_credit f_expense_credit fuel`.split(/\s+/)

/** The member as the F-mall knows them, and how the zone's own assets have come and gone. */
export default defineZone({
  routes: forMembers({
    'f_shop.get_userinfo': (_, member) =>
      done({
        userinfo: {
          nickname: member.nickname,
          ...amountsOf(member, shown),
          all_f1_point: amount(balanceOf(member, 'f1_point') + balanceOf(member, 'frozen_f1_point')),
          all_dividend_credit: amountOf(member, 'dividend_credit'),
          create_activate: amountOf(member, 'credit_activate'),
        },
      }),
  }),
  history: [
    sampleLedger('f_point', [
      ['F商城购物赠送', 8690],
      ['分享奖励', 2400],
      ['兑换F仓单', -4800],
    ]),
    sampleLedger('f1_point', [
      ['仓单兑换F1积分', 6000],
      ['消费券兑换', 2000],
      ['排队兑换F仓单', -4000],
    ]),
    sampleLedger('f_credit', [
      ['积分兑换F仓单', 1000],
      ['排队兑换F仓单', 1500],
      ['F仓单提货', -500],
    ]),
    sampleLedger('f_right', [
      ['仓单兑换F权益', 3750],
      ['消费券兑换消耗', -1000],
    ]),
    sampleLedger('exchange_credit', [
      ['团队奖励', 1800],
      ['分享奖励', 650],
      ['兑换F1积分消耗', -600],
    ]),
    sampleLedger('dividend_credit', [
      ['兑换F仓单赠送', 960],
      ['dezo订单赠送', 420],
      ['红积分解锁消耗', -200],
    ]),
    sampleBalance('frozen_f1_point', 12_000),
    sampleBalance('frozen_dividend_credit', 8650),
  ],
})
