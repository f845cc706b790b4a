/*
 * Offers goods in timed trading sessions and sells them to members. `sessions` is worked out from
 * the clock on each call, so phases and countdowns are never stored. `withSession` and `withOffer`
 * turn the ids of a request into a trading session and an item, and `offerOf` combines them with
 * what has been bought in the visitor's own session state. A purchase is checked against that
 * offer, charged, marked as taken and added to `sales` as held goods.
 */
import {
  amount,
  byId,
  cents,
  charge,
  defaultAddress,
  defineZone,
  done,
  formatTime,
  forMembers,
  forPayers,
  HOUR,
  MINUTE,
  nowMs,
  page,
  phaseOf,
  refuse,
  requires,
  SECOND,
  sessionState,
  timeSlots,
  type Fields,
  type Reply,
  type Session,
} from '../core/index.ts'
import { goods, goodsById, type Goods } from '../core/shop/index.ts'
import { heldGoods, sales } from './sales.ts'

/**
 * Must stay in ascending order, because `levelOf` takes the first bound above the price. Bounds
 * are exclusive: 50.00 belongs to level 2. The infinite last bound means that every numeric price
 * finds a level.
 */
const levels = [
  { id: 1, name: '50元以下', below: 50 },
  { id: 2, name: '50-100元', below: 100 },
  { id: 3, name: '100-300元', below: 300 },
  { id: 4, name: '300元以上', below: Infinity },
]
const levelOf = ({ minprice }: Goods) => levels.find(({ below }) => Number(minprice) < below)!.id

const phases = {
  upcoming: { open_status: 1, open_status_name: '未开始', left_status_text: '距离开始' },
  running: { open_status: 2, open_status_name: '抢购中', left_status_text: '距离结束' },
  over: { open_status: 3, open_status_name: '已结束', left_status_text: '' },
}
/**
 * Drops the first 11 characters, the date and the space after it.
 */
const timeOfDay = (ms: number) => formatTime(ms).slice(11)

/**
 * Ids count up from 101 by slot. Booking is shown as the half hour before the start. The countdown
 * runs to the start of an upcoming slot and otherwise to its end, and is held at 0 once that has
 * passed.
 */
const sessions = () =>
  timeSlots({ length: 3 * HOUR }).map((slot, n) => ({
    id: 101 + n,
    title: ['甄选专场', '品牌专场', '新品专场'][n],
    image: goodsById([1068, 1044, 1092][n]!)!.thumb,
    sub_time: `${timeOfDay(slot.start - 30 * MINUTE)}-${timeOfDay(slot.start)}`,
    open_time: `${timeOfDay(slot.start)}-${timeOfDay(slot.end)}`,
    left_time: Math.max(0, Math.ceil(((phaseOf(slot) === 'upcoming' ? slot.start : slot.end) - nowMs()) / SECOND)),
    ...phases[phaseOf(slot)],
  }))
type TradingSession = ReturnType<typeof sessions>[number]

/** Each goods is offered once in a session. Every seventh has been taken by someone else. */
const takenIn = sessionState(() => new Set<string>())

/**
 * Being taken outranks the phase, so goods 1008, a multiple of 7, show as sold even before a
 * session opens. Status 1, the only one that can be bought, needs a running session.
 */
function offerOf(item: Goods, trading: TradingSession, session: Session) {
  // The key joins both ids, so buying 1002 in session 101 leaves it on offer in session 102.
  const isTaken = item.id % 7 === 0 || takenIn(session).has(`${trading.id}/${item.id}`)
  const [sale_status, sale_status_name] = isTaken
    ? [3, '已售出']
    : trading.open_status === 2
      ? [1, '立即抢购']
      : [2, trading.open_status_name]
  const { thumb, title, subtitle } = item
  return {
    goods: { thumb, title, subtitle },
    goods_id: item.id,
    sale_session_log_id: trading.id,
    sale_price: item.minprice,
    sale_status,
    sale_status_name,
    is_sub: 0,
  }
}

/**
 * 2 percent in cents, rounded up: 99.90 gives 199.8 and so a fee of 2.00.
 */
const feeFor = (price: string) => Math.ceil(cents(price) * 0.02)

/**
 * All three fields are required of each route built on this, though only `purchase` compares the
 * price. An unknown session and unknown goods get the same refusal.
 */
const withOffer = (
  handler: (offer: ReturnType<typeof offerOf>, item: Goods, fields: Fields, session: Session) => Reply,
) =>
  requires(['sale_session_log_id', 'goods_id', 'sale_price'], (fields, session: Session) => {
    const [trading, item] = [byId(sessions(), fields.sale_session_log_id), goodsById(fields.goods_id)]
    return trading && item
      ? handler(offerOf(item, trading, session), item, fields, session)
      : refuse('商品不存在或已下架')
  })

/**
 * A purchase is always one piece, so the totals for the order equal those for the goods.
 */
const previewPurchase = withOffer(({ goods, sale_price }, _item, _fields, { member }) => {
  const fee = amount(feeFor(sale_price))
  return done({
    goods,
    address: defaultAddress(member!) ?? false,
    sale_price,
    goods_sale_price: sale_price,
    order_sale_price: sale_price,
    goods_credit_px: fee,
    order_credit_px: fee,
  })
})

const purchase = withOffer(
  ({ sale_status, sale_status_name, sale_price, sale_session_log_id }, item, fields, session) => {
    // The payment route is registered through `forPayers`, and this relies on a member being
    // present there.
    const member = session.member!
    // The offer was worked out for this very request, so a page left open past the end of the
    // session can't buy. The message names the reason through the status text.
    if (sale_status !== 1) return refuse(`该商品${sale_status_name}`)
    // The price sent by the client only confirms what the buyer saw; the charge uses the catalogue
    // price. Comparing cents avoids differences in how the number is written.
    if (cents(fields.sale_price!) !== cents(sale_price)) return refuse('价格已变动，请重新选择')
    // The address has to exist, but the held goods don't store it: they may be sold on and never
    // shipped.
    if (!byId(member.addresses, fields.address_id)) return refuse('收货地址不存在')
    const costs = [
      { credit: 'credit2', name: '余额', cents: cents(sale_price) },
      { credit: 'credit_px', name: '品宣手续费', cents: feeFor(sale_price) },
    ]
    const refusal = charge(member, costs, '品宣抢购')
    if (refusal) return refusal
    // Comes after the charge, so a buyer who can't pay doesn't use up the offer.
    takenIn(session).add(`${sale_session_log_id}/${item.id}`)
    sales.add(member, heldGoods(item, sale_price))
    return done()
  },
)

const withSession = (handler: (trading: TradingSession, fields: Fields, session: Session) => Reply) =>
  requires(['session_log_id'], (fields, session: Session) => {
    const trading = byId(sessions(), fields.session_log_id)
    return trading ? handler(trading, fields, session) : refuse('场次不存在')
  })

/**
 * Takes the price from the catalogue, so the sample passes the price check in `purchase`.
 */
const sample = `id=102&goodsid=1002&sale=${goodsById(1002)!.minprice}`

export default defineZone({
  routes: {
    'ryb.session.get_session_log_list': () => {
      // The first slot moves to the end of the list, behind the sessions that can still be joined.
      const [over, ...open] = sessions()
      return done({ total: 3, list: [...open, over] })
    },
    'ryb.session.get_session_log_detail': withSession((trading) =>
      done({ detail: { ...trading, price_level_list: levels.map(({ id, name }) => ({ id, name })) } }),
    ),
    'ryb.session.get_session_order_goods_list': withSession((trading, fields, session) => {
      // Sessions offer even ids, which keeps them apart from the exchange shop, whose ids are odd.
      // A level that is missing or not a number matches nothing and gives an empty page.
      const offered = goods.filter((item) => item.id % 2 === 0 && levelOf(item) === Number(fields.price_level_id))
      return done(
        page(
          offered.map((item) => offerOf(item, trading, session)),
          fields,
          10,
        ),
      )
    }),
    'ryb.session.get_session_order_goods_detail': withOffer((offer, { content, thumbs }) =>
      done({ detail: { ...offer, goods: { ...offer.goods, thumb: thumbs[0], detail: content } } }),
    ),
    ...forMembers({ 'ryb.pay.pay_detail': (fields, _, session) => previewPurchase(fields, session) }),
    ...forPayers({ 'ryb.pay.pay': (fields, _, session) => purchase(fields, session) }, 'pay_pass'),
  },
  samples: { 'pinxuan/detail': 'id=102', 'pinxuan/goods/goods': sample, 'pinxuan/order/confirm': `${sample}&is_sub=0` },
})
