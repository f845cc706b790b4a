/*
 * Answers the cart requests of a member. Each handler works directly on the cart array that
 * shopperOf keeps, so a change to an entry is seen by the next request. Prices, stock and titles
 * aren't kept in the entries but come from cartLine and tickedLines when needed. Taking lines out
 * goes through takeOut, whether they are dropped or become favorites.
 */
import { defineZone, done, forMembers, listOf, refuse, type Fields, type Member } from '../core/index.ts'
import { byShop, cartLine, goodsById, optionOf, piecesIn, priceOf, shopperOf, tickedLines } from '../core/shop/index.ts'

/** Takes the named lines out of the cart and gives their goods. */
function takeOut(member: Member, fields: Fields) {
  const ids = listOf(fields, 'ids').map(Number)
  // Unknown ids simply match nothing, so taking out a line twice does no harm.
  const taken = shopperOf(member).cart.filter(({ id }) => ids.includes(id))
  shopperOf(member).cart = shopperOf(member).cart.filter((entry) => !taken.includes(entry))
  return taken.map(({ goodsid }) => goodsid)
}

const routes = forMembers({
  'member.cart.get_list': (_, member) => {
    const lines = shopperOf(member).cart.map(cartLine)
    const ticked = tickedLines(member)
    // An empty list counts as ticked throughout, so ischeckall is true for an empty cart.
    const allTicked = (list: typeof lines) => (list.every(({ selected }) => selected) ? 1 : 0)
    return done({
      list: lines,
      merchlist: byShop(lines).map(({ shop, list }) => ({
        user: { merchid: shop.id, merchname: shop.merchname, selectedall: allTicked(list) },
        list,
      })),
      ischeckall: !!allTicked(lines),
      totalprice: priceOf(ticked),
      total: piecesIn(ticked),
    })
  },

  'member.cart.add': ({ id = '', optionid = '', total = '1', region_type = '' }, member) => {
    const goods = goodsById(id)
    if (!goods) return refuse('商品已下架')
    const option = optionOf(goods, optionid)
    // Goods with options can't go in without a valid one; goods without options are kept under
    // optionid 0.
    if (goods.options.length && !option) return refuse('请选择商品规格')
    const entry = shopperOf(member).cart.find(
      ({ goodsid, optionid }) => goodsid === goods.id && optionid === Number(option?.id ?? 0),
    )
    // The stock check covers what is already in the cart: 2 there and 3 more need a stock of 5.
    const wanted = (entry?.total ?? 0) + Number(total)
    if (wanted > (option?.stock ?? goods.total)) return refuse('商品库存不足')
    if (entry) entry.total = wanted
    else
      shopperOf(member).cart.unshift({
        id: Math.max(0, ...shopperOf(member).cart.map((other) => other.id)) + 1,
        goodsid: goods.id,
        optionid: option?.id ?? 0,
        total: wanted,
        selected: 1,
        region_type,
      })
    return done({ cartcount: piecesIn(shopperOf(member).cart) })
  },

  'member.cart.select': ({ id, select }, member) => {
    const { cart } = shopperOf(member)
    const named = cart.filter((entry) => id === 'all' || entry.id === Number(id))
    if (!named.length) return refuse('购物车中没有该商品')
    for (const entry of named) entry.selected = select === '1' ? 1 : 0
    return done()
  },

  'member.cart.update': ({ id, total }, member) => {
    const { cart } = shopperOf(member)
    const entry = cart.find((entry) => entry.id === Number(id))
    if (!entry) return refuse('购物车中没有该商品')
    if (Number(total) > cartLine(entry).stock) return refuse('商品库存不足')
    entry.total = Number(total)
    return done()
  },

  'member.cart.remove': (fields, member) => {
    takeOut(member, fields)
    return done()
  },

  'member.cart.tofavorite': (fields, member) => {
    // The Set keeps the first of equal ids, so goods just moved come to the front and older
    // duplicates go.
    shopperOf(member).favorites = [...new Set([...takeOut(member, fields), ...shopperOf(member).favorites])]
    return done()
  },

  'member.cart.submit': (_, member) => {
    const ticked = tickedLines(member)
    if (!ticked.length) return refuse('请选择要结算的商品')
    // A quantity below 1 is refused here too, with the same message as missing stock.
    const short = ticked.find(({ total, stock }) => total > stock || total < 1)
    return short ? refuse(`${short.title}库存不足`) : done()
  },
})

export default defineZone({ routes })
