/*
 * Keeps a cart for each member and answers the routes that list, fill, select, change and empty
 * it. The stored entries hold only goods, option, quantity and selection; price, stock and title
 * are looked up again each time a line is built. Checkout reads the selected lines through this
 * module and removes them once it goes on to the order. The goods detail and the user info are
 * extended with the number of entries.
 */
import {
  amount,
  byId,
  cents,
  defineZone,
  done,
  forMembers,
  listOf,
  memberState,
  refuse,
  requires,
  type Member,
} from '../core/index.ts'
import { piecesIn } from '../core/shop/index.ts'
import { fshopGoodsById, fshopLine, isReserved } from './goods.ts'

interface Entry {
  id: number
  goodsid: number
  optionid: number
  total: number
  selected: 0 | 1
}

/**
 * A function, so that each call makes new objects: the routes change entries in place.
 */
const sampleEntries = (): Entry[] => [
  { id: 1, goodsid: 1002, optionid: 0, total: 2, selected: 1 },
  { id: 2, goodsid: 1101, optionid: 110100, total: 1, selected: 0 },
  { id: 3, goodsid: 1027, optionid: 0, total: 1, selected: 0 },
]

const cartOf = memberState(({ mid }) => ({ entries: mid === 3 ? sampleEntries() : [] }))

/**
 * The lookups are asserted to succeed because an entry is stored only after fshopLine has found
 * its goods and option. The result is a new object, so changing it leaves the cart as it was. A
 * stock of 0 marks the line as deleted, though its entry stays.
 */
function lineOf(entry: Entry) {
  const line = fshopLine(entry.goodsid, entry.optionid, entry.total)!
  const { minbuy, maxbuy, usermaxbuy, unit } = fshopGoodsById(entry.goodsid)!
  const deleted = line.stock ? { deleted: 0, desc: '' } : { deleted: 1, desc: '商品已售罄，暂时无法购买' }
  return { ...line, ...entry, ...deleted, minbuy, maxbuy, totalmaxbuy: usermaxbuy, unit }
}

/** The lines that the member is about to order. */
export const selectedFshopLines = (member: Member) =>
  cartOf(member)
    .entries.filter(({ selected }) => selected)
    .map(lineOf)

/**
 * This puts a new array in place of the old one, so an array taken from the cart earlier still
 * holds the removed entries. Read the selected lines before calling it.
 */
export function removeSelectedFshopLines(member: Member) {
  cartOf(member).entries = cartOf(member).entries.filter(({ selected }) => !selected)
}

/**
 * Counts entries, not pieces: two of one item and one of another make 2. Without a member it is 0,
 * as the goods detail may be read by a visitor.
 */
const cartCount = (member?: Member) => (member ? cartOf(member).entries.length : 0)

const routes = forMembers({
  'f_shop.cart.get_list': (_, member) => {
    const list = cartOf(member).entries.map(lineOf)
    const selected = selectedFshopLines(member)
    // The sum is done in whole cents and formatted last: two pieces at 1.50 give 300, shown as
    // 3.00. An empty cart counts as fully checked, since 0 equals 0.
    return done({
      list,
      ischeckall: selected.length === list.length,
      totalprice: amount(selected.reduce((sum, { start_price, total }) => sum + cents(start_price) * total, 0)),
      total: piecesIn(selected),
    })
  },

  'f_shop.cart.add': requires(['id', 'total'], ({ id, optionid = '', total }, member) => {
    const item = fshopGoodsById(id)
    if (!item || isReserved(item)) return refuse('商品已下架')
    const line = fshopLine(id, optionid, Number(total))
    if (!line) return refuse('请选择商品规格')
    const { entries } = cartOf(member)
    // Compares with the ids of the line rather than those of the request, which may be text; a
    // strict comparison with text would miss the entry and add a second one.
    const entry = entries.find((one) => one.goodsid === line.goodsid && one.optionid === line.optionid)
    // What the cart already holds counts too: 2 there and 3 more are checked as 5 against both
    // limits.
    const wanted = line.total + (entry?.total ?? 0)
    if (wanted > line.stock) return refuse('商品库存不足')
    if (item.usermaxbuy && wanted > item.usermaxbuy) return refuse(`每人限购${item.usermaxbuy}${item.unit}`)
    // The leading 0 lets an empty cart start at id 1; without it the maximum of nothing would be
    // -Infinity.
    const nextId = Math.max(0, ...entries.map((one) => one.id)) + 1
    if (entry) Object.assign(entry, { total: wanted, selected: 1 })
    else entries.unshift({ id: nextId, goodsid: line.goodsid, optionid: line.optionid, total: wanted, selected: 1 })
    return done({ cartcount: cartCount(member) })
  }),

  'f_shop.cart.select': requires(['id', 'select'], ({ id, select }, member) => {
    const named = cartOf(member).entries.filter((entry) => id === 'all' || entry.id === Number(id))
    if (!named.length) return refuse('购物车中没有该商品')
    // Any value but '1' clears the selection.
    for (const entry of named) entry.selected = select === '1' ? 1 : 0
    return done()
  }),

  'f_shop.cart.update': requires(['id', 'total', 'type'], ({ id, total }, member) => {
    const entry = byId(cartOf(member).entries, id)
    if (!entry) return refuse('购物车中没有该商品')
    if (Number(total) > lineOf(entry).stock) return refuse('商品库存不足')
    entry.total = Number(total)
    return done()
  }),

  'f_shop.cart.remove': requires(['ids'], (fields, member) => {
    // Converted to numbers because entry ids are numbers; ids that match nothing are passed over
    // and the answer is still a success.
    const ids = listOf(fields, 'ids').map(Number)
    cartOf(member).entries = cartOf(member).entries.filter(({ id }) => !ids.includes(id))
    return done()
  }),

  'f_shop.cart.submit': (_, member) => {
    // Only checks that the selection can be ordered. The cart stays as it is, and the order is
    // made by a separate route.
    const selected = selectedFshopLines(member)
    if (!selected.length) return refuse('请选择要结算的商品')
    const short = selected.find(({ total, stock }) => total > stock)
    return short ? refuse(`${short.title}库存不足`) : done()
  },
})

export default defineZone({
  routes,
  extend: {
    'f_shop.goods.get_detail': (result, _, { member }) => void (result.cartcount = cartCount(member)),
    'f_shop.get_userinfo': (result, _, { member }) => void (result.userinfo.cartcount = cartCount(member)),
  },
})
