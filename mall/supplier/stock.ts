/*
 * Lets a supplier look after goods and see their orders in the back office. `stockOf` holds the
 * goods, filled only for the member `SUPPLIER` and empty for others, and the routes change its
 * entries in place. Orders aren't stored but made anew from that stock on each request. Both lists
 * give one tab's rows by page, along with the counts for all tabs.
 */
import { amount, byId, cents, daysAgo, defineZone, done, memberState, page, refuse, requires } from '../core/index.ts'
import { goods, specialOf } from '../core/shop/index.ts'
import { forSuppliers, SUPPLIER } from './suppliers.ts'

/** The back office's own copy of the goods: what a supplier changes here doesn't reach the shelves of the mall. */
const stockOf = memberState(({ mid }) =>
  goods
    .filter((item) => mid === SUPPLIER && (item.merchid === 1 || specialOf(item).store))
    .map((item, n) => {
      // Among goods for delivery the place in the list decides the state, so that each tab has
      // something: 4 and 13 are sold out, 6 and 15 off the shelf, and 8 isn't approved. Goods used
      // in a store are left as they are.
      const { id, thumb, title, subtitle, marketprice, productprice, salesreal, total, options } = item
      const type = specialOf(item).store ? 1 : 0
      return {
        id,
        thumb,
        title,
        subtitle,
        marketprice,
        productprice,
        salesreal,
        type,
        displayorder: n,
        total: !type && n % 9 === 4 ? 0 : total,
        hasoption: options.length ? 1 : 0,
        optiontitle: options[0]?.title,
        onShelf: !!type || n % 9 !== 6,
        approved: !!type || n !== 8,
      }
    }),
)
type Stock = ReturnType<typeof stockOf>

/**
 * The first reason that applies decides the tab: 3 not approved, 2 off the shelf, 1 sold out, 0 on
 * sale. Goods that are both off the shelf and sold out are thus under 2.
 */
const shelfOf = ({ approved, onShelf, total }: Stock[number]) => (!approved ? 3 : !onShelf ? 2 : total ? 0 : 1)

/** For each delivery kind, the order status and its text under each tab. */
const orderStates = [
  [
    [1, '待发货'],
    [2, '待收货'],
    [3, '已完成'],
    [-1, '已退款'],
  ],
  [
    [1, '待使用'],
    [3, '已使用'],
    [-1, '已退款'],
  ],
] as const

function ordersOf(stock: Stock, type: number) {
  const sold = stock.filter((item) => item.type === type)
  // Another type has no states, but it has no goods either, so the list below stays empty and
  // never looks for one.
  const states = orderStates[type] ?? []
  // Without goods of this type the length is 0, which also keeps `n % sold.length` from dividing
  // by zero.
  return Array.from({ length: sold.length && (type ? 7 : 34) }, (_, n) => {
    // The first twelve orders go through the tabs in turn and the rest go to the third. For
    // deliveries this puts 25 of the 34 there and 3 in each other tab.
    const tab = n > 11 ? 2 : n % states.length
    const [status, statusstr] = states[tab]!
    const { thumb, title, subtitle, optiontitle, marketprice } = sold[n % sold.length]!
    const total = (n % 3) + 1
    // Multiplied in cents to avoid rounding errors: three at 19.90 make 59.70.
    const price = amount(cents(marketprice) * total)
    // Three orders share a day, then the date moves one day back. The ending `41_000 + n` keeps
    // the numbers apart within a day.
    const ordersn = `LH${daysAgo(n / 3).replace(/\D/g, '')}${41_000 + n}`
    return {
      tab: tab + 1,
      ordersn,
      status,
      statusstr,
      goods: [{ thumb, title, subtitle, optiontitle, price, total }],
      goods_num: total,
      price,
    }
  })
}

/**
 * Gives each tab a key such as `total_0`, with 0 for a tab that has no rows.
 */
const countsOf = <Row>(rows: Row[], tabs: number[], tabOf: (row: Row) => number) =>
  Object.fromEntries(tabs.map((tab) => [`total_${tab}`, rows.filter((row) => tabOf(row) === tab).length]))

const routes = forSuppliers({
  'settled.stock_list': requires(
    ['type', 'status'],
    ({ type, status, keyword = '', order, by, ...fields }, _, member) => {
      // Holds the matches for type and keyword before the tab is applied. The counts are taken
      // from here, so they cover all four tabs whichever one is open.
      const found = stockOf(member).filter((item) => item.type === Number(type) && item.title.includes(keyword.trim()))
      const key = (order || 'displayorder') as 'displayorder' | 'marketprice' | 'salesreal'
      const rows = found
        .filter((item) => shelfOf(item) === Number(status))
        .sort((a, b) => (Number(a[key]) - Number(b[key])) * (by === 'desc' ? -1 : 1))
      return done({ ...page(rows, fields), ...countsOf(found, [0, 1, 2, 3], shelfOf) })
    },
  ),
  'settled.stock_status': requires(['id', 'status'], ({ id, status }, _, member) => {
    const item = byId(stockOf(member), id)
    if (!item) return refuse('商品不存在')
    // Only the text 1 puts goods on the shelf; any other value takes them off.
    item.onShelf = status === '1'
    return done()
  }),
  'settled.stock_edit': requires(['id', 'total'], ({ id, total }, _, member) => {
    const item = byId(stockOf(member), id)
    if (!item) return refuse('商品不存在')
    // The negated comparison also refuses a text that isn't a number, which would otherwise turn
    // the stock into NaN.
    if (!(Number(total) <= 99_999)) return refuse('单次最多添加99999件')
    // The number is added to the stock and doesn't replace it: 5 on top of 10 gives 15. Sold out
    // goods that are on the shelf return to tab 0 this way.
    item.total += Number(total)
    return done()
  }),
  'settled.order_list': requires(['type', 'status'], ({ type, status, ...fields }, _, member) => {
    const orders = ordersOf(stockOf(member), Number(type))
    const rows = orders.filter(({ tab }) => tab === Number(status))
    // Order tabs count from 1, unlike those of the goods. Store orders have only three states, so
    // their `total_4` is 0.
    return done({ ...page(rows, fields), ...countsOf(orders, [1, 2, 3, 4], ({ tab }) => tab) })
  }),
})

export default defineZone({ routes })
