/*
 * Runs a fuel market in which members trade with each other and with made-up strangers. The
 * listings are shared by the whole session and change in place from open to completed or revoked.
 * Fuel leaves the seller when it is listed, so a sale only has to pay the seller, and a revocation
 * has to give the fuel back. `complete` ends both kinds of sale, the one to a member and the timed
 * one to a stranger. Listings count whole units of fuel, while the ledgers count hundredths, hence
 * the factor of 100.
 */
import {
  amount,
  amountsOf,
  avatar,
  balanceOf,
  byId,
  daysAgo,
  defineZone,
  done,
  exchange,
  forMembers,
  forPayers,
  later,
  log,
  logRoutes,
  MINUTE,
  move,
  now,
  page,
  refuse,
  requires,
  sampleLog,
  sessionState,
  type Member,
  type Session,
} from '../core/index.ts'

// Fuel is listed a little below the market price, and the seller pays a fee of 2 percent. Prices are in cents.

const [marketPrice, salePrice] = [120, 118]
/**
 * Units of fuel per listing, and how many open listings a seller may have at once.
 */
const limits = { min: 5, max: 1000, listings: 5 }
const Status = { revoked: 0, open: 1, completed: 2 }
const records = 'gather.fuel.fuel_deal_log_list'

/**
 * A full `Member` fits this type too, and listings hold that very object, so sellers are compared
 * by identity.
 */
type Trader = Pick<Member, 'mid' | 'nickname' | 'avatar'>

interface Listing {
  id: number
  seller: Trader
  num: number
  status: number
  create_time: string
}

/** Traders who are no sample members, so they have no ledgers. */
const strangers = ['苏晚晴', '老赵的茶铺', '顾一舟', '糖糖妈', '爱逛集市的小鹿和她的朋友们', '山间明月'].map(
  (nickname, n): Trader => ({ mid: 20_310 + n * 47, nickname, avatar: n === 3 ? '' : avatar(n + 7) }),
)
/**
 * Tests for the very objects in `strangers`; a copy of one would pass as a member and be sent to
 * the ledgers.
 */
const isMember = (trader: Trader): trader is Member => !strangers.includes(trader)

/** The newest first. */
const listingsOf = sessionState(({ members }): Listing[] => {
  // Each member with history gets three listings after the first two strangers: 40 open, 70
  // completed and 100 revoked. With one such member there are 19 in all, with ids from 9019 down
  // to 9001.
  const counts = [20, 50, 8, 120, 35, 600, 80, 15, 260, 60, 10, 45, 900, 30, 75, 25]
  const others = counts.map((num, n) => ({ seller: strangers[n % strangers.length]!, num, status: Status.open }))
  const own = members
    .filter(({ hasHistory }) => hasHistory)
    .flatMap((seller) => [1, 2, 0].map((status, n) => ({ seller, num: 40 + n * 30, status })))
  return [...others.slice(0, 2), ...own, ...others.slice(2)].map((listing, n, all) => ({
    ...listing,
    id: 9000 + all.length - n,
    create_time: daysAgo(0.1 + n / 7),
  }))
})

function pricesOf(num: number) {
  // The fee is rounded up to a whole cent: 5 units cost 590, 2 percent is 11.8, so the fee is 12
  // and the seller gets 578.
  const fee = Math.ceil(num * salePrice * 0.02)
  return { total: num * salePrice, fee, proceeds: num * salePrice - fee }
}

const dealOf = ({ id, num }: Pick<Listing, 'id' | 'num'>, { mid, nickname, avatar }: Trader) => ({
  id,
  deal_sn: `RL${260_000 + id}`,
  user_id: mid,
  user_nickname: nickname,
  user_avatar: avatar,
  num,
  fuel_price: amount(marketPrice),
  sale_price: amount(salePrice),
  deal_price: amount(pricesOf(num).total),
})

/** A line of a member's trade records, which names the other side. */
function recordOf(listing: Pick<Listing, 'id' | 'num'>, type: 1 | 2, other: Trader, create_time = now()) {
  // Only the seller's record shows fee and proceeds, since the buyer pays the plain total.
  const { fee, proceeds } = pricesOf(listing.num)
  return {
    ...dealOf(listing, other),
    type,
    type_text: type === 1 ? '买入' : '卖出',
    deal_log_sn: `JY${create_time.replace(/\D/g, '')}${listing.id}`,
    create_time,
    ...(type === 2 && { fuel_fee_price: amount(fee), get_price: amount(proceeds) }),
  }
}

function complete(listing: Listing, buyer: Trader) {
  const { seller } = listing
  // Closes the listing for both sides, but writes records and money for members only. The buyer's
  // payment and fuel are not handled here; `buy` has exchanged them before. For 40 units a member
  // who sells gets 4720 - 95 = 4625.
  listing.status = Status.completed
  if (isMember(buyer)) log(buyer, records, recordOf(listing, 1, seller))
  if (!isMember(seller)) return
  move(seller, 'credit2', pricesOf(listing.num).proceeds, '燃料挂牌成交')
  log(seller, records, recordOf(listing, 2, buyer))
}

const openListings = (session: Session) => listingsOf(session).filter(({ status }) => status === Status.open)
/**
 * Completed and revoked listings free their place again.
 */
const listingsLeft = (member: Member, session: Session) =>
  limits.listings - openListings(session).filter(({ seller }) => seller === member).length

const members = forMembers({
  'gather.fuel.fuel_deal_create_check'({ sale_num }, member, session) {
    // Missing or unreadable input counts as 0, so the form gets zero prices and its limits instead
    // of a refusal.
    const { fee, proceeds } = pricesOf(Number(sale_num) || 0)
    return done({
      ...amountsOf(member, ['credit2', 'fuel']),
      fuel_price: amount(marketPrice),
      sale_price: amount(salePrice),
      fuel_fee_price: amount(fee),
      get_price: amount(proceeds),
      fuel_select_limit: [
        { min: 1, max: 100 },
        { min: 101, max: 500 },
        { min: 501, max: 1000 },
      ],
      fuel_sale_num_min: limits.min,
      fuel_sale_num_max: limits.max,
      fuel_sale_order_limit: limits.listings,
      left_fuel_sale_order_limit: listingsLeft(member, session),
    })
  },

  'gather.fuel.fuel_deal_list': requires(['page', 'psize'], (fields, member, session) => {
    // Empty filters let everything through, and '0' still selects revoked listings because it is
    // text. `seller` is split off so that only the few fields picked by `dealOf` go out.
    const rows = listingsOf(session)
      .filter(({ status }) => !fields.status || status === Number(fields.status))
      .filter(({ seller }) => !fields.is_self || seller === member)
      .filter(({ num }) => num >= Number(fields.fuel_min || 0) && num <= Number(fields.fuel_max || Infinity))
      .map(({ seller, ...listing }) => ({ ...listing, ...dealOf(listing, seller), is_self: seller === member }))
    return done(page(rows, fields, Number(fields.psize)))
  }),
})

const sell = requires(['sale_num'], ({ sale_num }, member: Member, session: Session) => {
  const num = Number(sale_num)
  // NaN and fractions are refused here too, with the message about the minimum.
  if (!Number.isInteger(num) || num < limits.min) return refuse(`最少挂卖${limits.min}个`)
  if (num > limits.max) return refuse(`最多挂卖${limits.max}个`)
  if (listingsLeft(member, session) < 1) return refuse('挂卖订单数已达上限')
  if (num * 100 > balanceOf(member, 'fuel')) return refuse('可售燃料不足')
  move(member, 'fuel', -num * 100, '燃料挂牌卖出')
  const listings = listingsOf(session)
  // The next id builds on the first entry, so new listings must go to the front. The list is never
  // empty, as it starts with the strangers' listings and nothing is removed.
  const listing = { id: listings[0]!.id + 1, seller: member, num, status: Status.open, create_time: now() }
  listings.unshift(listing)
  // By then a member may have bought the listing or the seller revoked it, so the status is
  // checked again before the sale.
  later(() => listing.status === Status.open && complete(listing, strangers[0]!), 3 * MINUTE)
  return done()
})

const buy = requires(['fuel_deal_id'], ({ fuel_deal_id }, member: Member, session: Session) => {
  const listing = byId(openListings(session), fuel_deal_id)
  if (!listing) return refuse('该挂卖已成交或已撤销')
  if (listing.seller === member) return refuse('不能买入自己的挂卖')
  // For 50 units, 5900 cents are taken and 5000 hundredths of fuel given. The listing is completed
  // only if that exchange succeeds; otherwise it stays open.
  const trade = { takes: { credit2: pricesOf(listing.num).total }, gives: { fuel: listing.num * 100 } }
  const refusal = exchange(member, trade, '买入燃料')
  if (!refusal) complete(listing, member)
  return refusal ?? done()
})

const revoke = requires(['fuel_deal_id'], ({ fuel_deal_id }, member: Member, session: Session) => {
  const listing = byId(openListings(session), fuel_deal_id)
  // A listing that is not found has no seller either, so this one test covers closed, unknown and
  // other people's listings.
  if (listing?.seller !== member) return refuse('该挂卖已成交或已撤销')
  // The new status also keeps the timer set by `sell` from completing the listing later.
  listing.status = Status.revoked
  move(member, 'fuel', listing.num * 100, '撤销挂卖退回')
  return done()
})

export default defineZone({
  routes: {
    ...members,
    ...logRoutes(records),
    ...forPayers({ 'gather.fuel.fuel_deal_create': sell, 'gather.fuel.fuel_deal_pay': buy }, 'pay_pass'),
    ...forPayers({ 'gather.fuel.fuel_deal_annul': revoke }, 'password'),
  },
  history: [
    sampleLog(records, (day, at) =>
      recordOf({ id: 8900 - day, num: 10 * (1 + (day % 8)) }, day % 2 ? 1 : 2, strangers[day % strangers.length]!, at),
    ),
  ],
  samples: { 'collect/trade/buy': { via: ['collect/trade/index', '立即买入'] } },
})
