/*
 * Lets a buyer give up some assets to release the E receipts tied to an order. One route shows
 * what it would cost in each asset, the other carries it out, and both use `costOf` and `lotsFor`,
 * so the price shown is worked out like the price taken. A shared wrapper admits only the member's
 * own orders that `canUnlock` accepts.
 */
import {
  amount,
  amountOf,
  cents,
  defineZone,
  done,
  forMembers,
  lotRows,
  lotsFor,
  move,
  refuse,
  take,
  worth,
  type Fields,
  type Member,
  type Reply,
} from '../core/index.ts'
import { canUnlock, ordersOf, type Order } from '../core/shop/index.ts'

const assets: Record<string, string> = { credit1: 'T仓单', fuel: '燃料' }
/**
 * The second value is the percentage of the order's price that is paid out in E receipts.
 */
const kinds: Record<string, [name: string, share: number]> = { 1: ['一次性解锁', 50], 2: ['分期解锁', 80] }

const locked =
  (answer: (order: Order, member: Member, fields: Fields) => Reply) => (fields: Fields, member: Member) => {
    const order = ordersOf(member).find(({ id }) => id === Number(fields.order_id))
    return order && canUnlock(order) ? answer(order, member, fields) : refuse('该订单无需解锁')
  }

/** An unlocking costs a tenth of the order. */
const costOf = ({ price }: Order) => Math.round(cents(price) / 10)

/** Orders of the E-purchase zone give E receipts, which their buyer unlocks. */
const routes = forMembers({
  'e_shop.unlock.order_unlock_info': locked((order, member) =>
    done({
      oder_sn: order.ordersn,
      e_credit: amount(worth(member, 'e_credit')),
      credit_activate: amountOf(member, 'credit_activate'),
      unlock_value: order.price,
      unlock_types: Object.entries(kinds).map(([type, [name]]) => ({ type, name })),
      loss_types: Object.entries(assets).map(([type, name]) => {
        // An empty result is no error here: the sum then starts and ends at 0, and the page shows
        // that this asset can't pay.
        const lots = lotsFor(member, type, costOf(order))
        return {
          type,
          name,
          loss_num: amount(lots.reduce((sum, { num }) => sum + num, 0)),
          value: amount(costOf(order)),
          wallets_list: type === 'credit1' ? lotRows(lots) : undefined,
        }
      }),
    }),
  ),

  'e_shop.unlock.order_unlock': locked((order, member, { unlock_type = '', loss_type = '', pay_pass }) => {
    if (pay_pass !== member.paypassword) return refuse('交易密码错误，请重新输入')
    // Looking the type up in `assets` first keeps any other balance from being spent, as an
    // unknown type ends up with no lots and is refused below.
    const lots = assets[loss_type] ? lotsFor(member, loss_type, costOf(order)) : []
    const kind = kinds[unlock_type]
    if (!kind || !lots.length) return refuse('资产不足，无法解锁')
    // All checks are done by now, and nothing below waits, so no other request can come between
    // the charge, the payout and the mark on the order. For an order of 199.00 the cost is 19.90,
    // and type 1 releases 99.50.
    take(member, loss_type, lots, `解锁订单${order.ordersn}`)
    move(member, 'e_credit', Math.round((cents(order.price) * kind[1]) / 100), `订单${order.ordersn}解锁释放`)
    order.unlocked = true
    return done()
  }),
})

export default defineZone({ routes })
