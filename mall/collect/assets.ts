/*
 * Answers requests for reward goods kept in store and for the shopping points ledger. The stock is
 * rebuilt on each request from one fixed list of movements, so the stock list and its log agree
 * without any shared state. The override serves the ledger route for requests whose credit type is
 * `goods_ticket`.
 */
import {
  amount,
  amountOf,
  byId,
  cents,
  daysAgo,
  defineZone,
  done,
  forMembers,
  ledgerOf,
  page,
  requires,
  sampleLedger,
  sampleLog,
  search,
  type Member,
} from '../core/index.ts'
import { goodsById } from '../core/shop/index.ts'

/** The goods that returned bookings have given, less those picked up. */
const stocksOf = ({ hasHistory }: Member) =>
  (hasHistory ? [1002, 1110, 1045] : []).map((id, n) => {
    const { thumbs, title, minprice } = goodsById(id)!
    // Newest first. Each item starts one step later in the list, so the sums differ: 2 - 1 + 1 + 3
    // - 1 + 2 = 6 pieces for the first, 4 for the second and 5 for the third.
    const movements = [2, -1, 1, 3, -1, 2].slice(n).map((stock_num, step) => ({
      remark: stock_num > 0 ? '团购奖励商品入库' : '门店自提',
      create_time: daysAgo(4 + step * 5.2),
      stock_num,
    }))
    const stock_num = movements.reduce((sum, one) => sum + one.stock_num, 0)
    const stock_credit1 = amount(cents(minprice) * stock_num)
    return { id, thumb: thumbs[0], goods_title: title, stock_num, stock_credit1, movements }
  })

export default defineZone({
  routes: forMembers({
    'gather.stock.stock_list': requires(['page'], (fields, member) => done(page(stocksOf(member), fields))),
    'gather.stock.stock_log_list': requires(['page', 'stock_id'], (fields, member) =>
      done(page(search(byId(stocksOf(member), fields.stock_id)?.movements ?? [], fields), fields)),
    ),
  }),
  overrides: [
    {
      // This one ledger takes 1 for what was spent and 2 for what was gained.
      when: { credit_type: 'goods_ticket' },
      routes: forMembers({
        'auction.log.get_credit_log'({ type, ...fields }, member) {
          // `type` is taken out beforehand, so `search` does not see it; the sign of `num` decides
          // instead. Without a type all entries pass; otherwise -400 comes under 1 and 1200 under
          // 2.
          const entries = search(ledgerOf(member, 'goods_ticket'), fields)
          const chosen = entries.filter(({ num }) => !type || type === (Number(num) < 0 ? '1' : '2'))
          return done({ balance_value: amountOf(member, 'goods_ticket'), ...page(chosen, fields) })
        },
      }),
    },
  ],
  history: [
    sampleLedger('goods_ticket', [
      ['团购奖励购物积分', 1200],
      ['兑换区购物抵扣', -400],
    ]),
    sampleLog('member.fuel.credit1_to_fuel_log', (day, date) => ({
      type: 'credit1',
      remark: 'T仓单兑换燃料',
      date,
      price: amount(-1000 * (1 + (day % 9))),
    })),
  ],
  menu: {
    团购: {
      燃料市场: 'fuel/fuel?collect=1',
      T仓单总览: 'collect/integral',
      我的T仓单: 'collect/integral/index',
      兑换燃料明细: 'collect/integral/records/fuel',
      购物积分: 'collect/coupon',
    },
  },
  samples: {
    'collect/inventory/records': 'id=1002',
    'collect/cash_out': [{}, { member: '13800000004' }],
  },
})
