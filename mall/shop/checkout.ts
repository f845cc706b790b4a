/*
 * Takes a purchase from preview to order. The preview gathers the wanted goods, prices them with
 * costOf and gives them out as createInfo; later requests bring these goods back as JSON, and each
 * prices them afresh. Submitting compares the new total with the one that the buyer saw, makes the
 * order, and only then takes the balance, the coupon and the ticked cart lines. Sums are held in
 * cents and become text through amount as they leave.
 */
import {
  amount,
  byId,
  cents,
  defaultAddress,
  defineZone,
  done,
  forMembers,
  move,
  refuse,
  type Fields,
  type Member,
} from '../core/index.ts'
import {
  byShop,
  costOf,
  couponCard,
  gainsOfLine,
  giftSets,
  goodsById,
  isInPackage,
  lineOf,
  newOrder,
  orderGiftSets,
  priceOf,
  shopperOf,
  soldOf,
  specialOf,
  stores,
  tickedLines,
  usableCoupons,
  type Wanted,
} from '../core/shop/index.ts'

/** Orders from this sum on, in cents, come with a gift of the buyer's choice. */
const giftFrom = 29900

/**
 * An unknown or missing id falls back to the default address, which suits price estimates;
 * submitting looks the address up strictly instead.
 */
const addressOf = (member: Member, id?: string) => byId(member.addresses, id) ?? defaultAddress(member)

/** The goods that a later request brings back as the preview gave them out. */
const wantedIn = ({ goods }: Fields): Wanted[] => JSON.parse(goods || '[]') || []

/** How goods are handed over: by parcel, or in a store that the buyer may or must choose. */
function handover(wanted: Wanted[]) {
  // The first goods with a store setting decide for the whole purchase, and the first goods give
  // the merchid. The list must not be empty, as its first entry is read unchecked.
  const store = wanted.map(({ goodsid }) => specialOf(goodsById(goodsid)!).store).find(Boolean)
  const merchid = goodsById(wanted[0]!.goodsid)!.merchid
  return { isverify: store ? 1 : 0, isforceverifystore: store === 'must' ? 1 : 0, merchid } as const
}

const amounts = (cost: ReturnType<typeof costOf>) => ({
  realprice: amount(cost.price),
  deductcredit2: amount(cost.balance),
  discountprice: amount(cost.level),
  isdiscountprice: amount(cost.promotion),
  seckill_price: amount(cost.seckill),
  seckillprice: amount(cost.seckill),
})

const routes = forMembers({
  'order.create.uni': (fields, member, session) => {
    const { id, optionid, total, giftid, region_type } = fields
    const packageid = Number(fields.packageid) || undefined
    // A request with an id buys that one thing, one with a packageid buys the goods it brings
    // along, one piece of each, and any other buys the ticked cart lines.
    const wanted: Wanted[] = Number(id)
      ? [{ goodsid: Number(id), optionid: Number(optionid), total: Number(total), region_type }]
      : packageid
        ? wantedIn(fields).map((one) => ({ ...one, total: 1, packageid }))
        : tickedLines(member)
    if (wanted.some((one) => one.packageid && !isInPackage(one))) return refuse('请先选择规格')
    // This must come before handover and the gift lookup, which read the first entry.
    if (!wanted.length) return refuse('请选择要结算的商品')
    const lines = wanted.map(lineOf)
    // Pieces already sold in this session are taken off the stock: with 5 in stock and 3 sold, a
    // line of 3 is short.
    const short = lines.find((line) => line.total > line.stock - soldOf(session, line.goodsid, line.optionid))
    if (short) return refuse(`${short.title}库存不足`)

    const { isverify, isforceverifystore, merchid } = handover(wanted)
    const address = addressOf(member)
    // The mere presence of giftid, even when empty, marks an ordinary checkout.
    const inZone = !('giftid' in fields)
    const cost = costOf(wanted, member, { address, inZone })
    const sold = lines.map((line, n) => {
      // Relies on cost.lines having the order of wanted. A line of 5000 cents for 2 pieces shows
      // 25.00 each. It stands last in the spread below so that it replaces the line's own
      // marketprice.
      const marketprice = inZone ? amount(cost.lines[n]!.price / line.total) : line.marketprice
      return { ...line, ...gainsOfLine(line), marketprice }
    })
    // The base of the four gains at the end of the reply: goods worth 100.00 give 8.00, 5.00, 2.00
    // and 1.00.
    const worth = cents(priceOf(lines))
    // Without a giftid the number is NaN, which equals no id, so nothing is chosen.
    const chosen = giftSets(specialOf(goodsById(wanted[0]!.goodsid)!).gifts, Number(id)).find(
      (set) => set.id === Number(giftid),
    )
    const open = isverify ? stores.filter((store) => store.merchid === merchid) : []
    // Order gifts are offered only if the goods reach giftFrom, no gift of the goods was chosen
    // and this isn't a package.
    return done({
      ...amounts(cost),
      address,
      goods_list: byShop(sold).map(({ shop, list }) => ({ shopname: shop.merchname, goods: list })),
      goodsprice: amount(cost.goods),
      dispatch_price: amount(cost.fare),
      createInfo: {
        goods: lines.map(({ goodsid, optionid, total, merchid, region_type }) => ({
          goodsid,
          optionid,
          total,
          merchid,
          region_type,
          packageid,
        })),
        merchs: [...new Set(lines.map(({ merchid }) => merchid))],
        goods_dispatch: { dispatchtype: isverify },
        coupon_goods: lines.map(({ goodsid, optionid, total, merchid }) => ({ goodsid, optionid, total, merchid })),
        isverify,
        isvirtual: 0,
        isonlyverifygoods: 0,
        isforceverifystore,
        storeids: open.map((store) => store.id).join(','),
      },
      stores: open,
      sysset: { set_realname: 0, set_mobile: 0 },
      carrier: { carrier_realname: member.realname, carrier_mobile: member.mobile },
      giftGood: chosen?.gift ?? [],
      gifts: cost.goods >= giftFrom && !chosen && !packageid ? orderGiftSets() : [],
      couponcount: usableCoupons(member, cost.lines).length,
      saleset: cost.step && {
        showenough: 1,
        enoughmoney: cost.step[0] / 100,
        enoughdeduct: amount(cost.enough),
      },
      packageid,
      packageprice: amount(cost.packaged),
      hasinvoice: 1,
      invoice_type: 2,
      invoicename: '',
      is_hui_shop_goods: wanted.some(({ goodsid }) => specialOf(goodsById(goodsid)!).dezo) ? 1 : 0,
      give_red_point_order: amount(Math.round(worth * 0.08)),
      give_f_point_order: amount(Math.round(worth * 0.05)),
      give_dividend_credit_order: amount(Math.round(worth * 0.02)),
      give_green_credit_order: amount(Math.round(worth * 0.01)),
    })
  },

  'order.create.caculate': (fields, member) => {
    const wanted = wantedIn(fields)
    // The address matters to the fare, so this is asked again with the addressid that the buyer
    // picked.
    const cost = costOf(wanted, member, { address: addressOf(member, fields.addressid) })
    return done({
      ...amounts(cost),
      price: amount(cost.fare),
      couponcount: usableCoupons(member, cost.lines).length,
      buyagain: 0,
    })
  },

  'sale.coupon.util.query': (fields, member) =>
    done({ coupons: usableCoupons(member, costOf(wantedIn(fields), member).lines).map(couponCard) }),

  'order.create.getcouponprice': (fields, member) => {
    // The total here is goods less coupon, without fare or other reductions: 10000 and 1500 give
    // 85.00.
    const { couponed, goods } = costOf(wantedIn(fields), member, { couponid: Number(fields.couponid) })
    if (!couponed) return refuse('')
    return done({
      coupondeduct_text: '优惠券优惠',
      deductprice: amount(couponed),
      totalprice: amount(goods - couponed),
    })
  },

  'order.create.submit': (fields, member) => {
    const wanted = wantedIn(fields)
    if (!wanted.length) return refuse('请选择要结算的商品')
    const { isverify, isforceverifystore, merchid } = handover(wanted)
    // Looked up without a fallback, so that an unknown id is refused and a parcel doesn't go to
    // the default address unnoticed. Orders for a store carry no address.
    const address = isverify ? undefined : member.addresses.find(({ id }) => id === Number(fields.addressid))
    const store = stores.find(({ id }) => id === Number(fields.carrierid))
    if (!isverify && !address) return refuse('收货地址不存在，请重新选择')
    if (isforceverifystore && !store) return refuse('请先选择核销门店')

    const deduct = fields.deduct2 === '1'
    // Here the absence of couponid marks a zone, as that of giftid does in the preview.
    const inZone = !('couponid' in fields)
    const cost = costOf(wanted, member, {
      address: addressOf(member, fields.addressid),
      couponid: Number(fields.couponid),
      deduct,
      inZone,
    })
    // The zones send the total of the preview, which is for the default address.
    const confirmed = inZone ? costOf(wanted, member, { address: defaultAddress(member), inZone }) : cost
    // toFixed brings the sent figure to two decimals, so 99.5 matches 99.50; a missing figure
    // becomes NaN and is refused.
    if (amount(confirmed.price) !== Number(fields.real_price).toFixed(2)) return refuse('订单金额有变化，请重新确认')

    // Sets of every wanted goods and those of the order are searched together by giftid.
    const sets = [
      ...wanted.flatMap(({ goodsid }) => giftSets(specialOf(goodsById(goodsid)!).gifts, goodsid)),
      ...orderGiftSets(),
    ]
    // The address is copied, so a later change to the member's own entry doesn't alter the order.
    // deductcredit2 is set only when the balance is really used, to agree with the move below.
    const order = newOrder(member, wanted, cost, {
      gift: sets.find(({ id }) => id === Number(fields.giftid))?.gift,
      address: address && { ...address },
      store,
      carrier: isverify ? JSON.parse(fields.carriers || 'null') : undefined,
      isverify,
      merchid,
      deductcredit2: amount(deduct ? cost.balance : 0),
      hui_shop_type: fields.hui_shop_type ? Number(fields.hui_shop_type) : undefined,
      e_special: !('fromcart' in fields),
      invoicename: fields.invoicename ?? '',
      remark: fields.remark ?? '',
    })
    if (deduct) move(member, 'credit2', -cost.balance, '订单余额抵扣')
    // Without a couponid the comparison is with NaN, so all coupons stay.
    shopperOf(member).coupons = shopperOf(member).coupons.filter((one) => one !== Number(fields.couponid))
    // Buying outside the cart leaves the ticked lines where they are.
    if (fields.fromcart === '1') shopperOf(member).cart = shopperOf(member).cart.filter(({ selected }) => !selected)
    return done({ orderid: order.id })
  },
})

export default defineZone({ routes })
