/*
 * Sells F receipts for points, either at once at the open round's price or through a queue, and
 * lets members clear out or pick up what they hold. Both ways of buying leave fills in logs. The
 * warehouse, clear-out and pick-up figures are derived from those logs and the current f_credit
 * balance, so no stock per price is stored. Quantities and prices are handled as whole hundredths
 * and become text through `amount` for rows and replies. A queued request pays its points at once,
 * and its receipts follow when `fillLater` runs.
 */
import {
  amount,
  amountOf,
  balanceOf,
  cents,
  conversionRoutes,
  defineZone,
  done,
  exchange,
  forMembers,
  forPayers,
  later,
  logOf,
  logRoutes,
  move,
  now,
  page,
  pickupGoods,
  pickupNotice,
  pickupsOf,
  refuse,
  sampleLog,
  type Member,
} from '../core/index.ts'
import { pointsOf } from './points.ts'

const [exchanges, queue] = ['f_shop.exchange_log', 'f_shop.line_log']

/** The round that is open, and its price in cents. */
const round = { id: 46, price: 480 }
/**
 * Sample prices fall by 5 cents per day counted, so day 3 gives 465.
 */
const priceOn = (day: number) => round.price - 5 * day
/**
 * In hundredths as well; the preview divides them and shows 10 and 2000.
 */
const queueBounds = { min: 1000, max: 200_000 }

/** What points buy of F receipts at a price. */
const fillOf = (points: number, price: number, at = now()) => ({
  price: amount(price),
  f_point: amount(points),
  f_credit: amount(Math.floor((points * 100) / price)),
  create_time: at,
})
type Fill = ReturnType<typeof fillOf>

/**
 * Works from the receipts wanted back to the points. The cost is rounded up and the dividend, a
 * fifth of the points, down: 500 (5.00 receipts) at 480 costs 2400 points and earns 480. In the
 * row, `f_credit` must come after the spread, so that the record holds the number asked for and
 * not the one `fillOf` recomputes from rounded points.
 */
function exchangeOf(credit_type: number, num: number, price: number, at = now()) {
  const points = Math.ceil((num * price) / 100)
  const dividend = Math.floor(points / 5)
  const row = {
    ...fillOf(points, price, at),
    credit_type,
    f_credit: amount(num),
    exchange_value: amount(points),
    dividend_credit: amount(dividend),
  }
  return { points, dividend, row }
}

const direct = conversionRoutes({
  preview: 'f_shop.exchange_page',
  submit: 'f_shop.exchange_submit',
  records: exchanges,
  password: 'pay_pass',
  required: ['round_id', 'now_price', 'credit_type'],
  remark: '积分兑换F仓单',
  // A string result is a refusal. The round and price the member saw must still be the open ones;
  // a field that is absent takes the current value and passes. `max_exchange` is rounded down, so
  // 10000 points at 480 allow 2083, which cost 9999.
  quote(num, member, fields) {
    const { round_id = round.id, now_price = amount(round.price) } = fields
    if (Number(round_id) !== round.id || cents(now_price) !== round.price) return '价位已变动，请重新确认'
    const credit = pointsOf(fields)
    const { points, dividend, row } = exchangeOf(Number(fields.credit_type), num, round.price)
    return {
      reply: {
        round_id: round.id,
        now_price: row.price,
        max_exchange: amount(Math.floor((balanceOf(member, credit) * 100) / round.price)),
        f_point: amountOf(member, credit),
        show_button: true,
        f_credit: row.f_credit,
        exchange_value: row.exchange_value,
        loss_f_point: row.f_point,
        dividend_credit: row.dividend_credit,
      },
      takes: { [credit]: points },
      gives: { f_credit: num, dividend_credit: dividend },
      row,
    }
  },
})

/**
 * Derives status and remainder from the fills, so the two can't disagree with `line_data`. A
 * request without fills has used 0 and waits; 4000 points with one fill of 2000 still wait with
 * 2000 left, and with two they are done.
 */
function queueRow(credit_type: number, points: number, line_data: Fill[], createtime = now()) {
  const used = line_data.reduce((sum, fill) => sum + cents(fill.f_point), 0)
  return {
    credit_type,
    createtime,
    ...(used < points ? { status: 1, status_str: '排队中' } : { status: 2, status_str: '已完成' }),
    f_point: amount(points),
    to_value: amount(points),
    loss_f_point: amount(used),
    left_f_point: amount(points - used),
    line_data,
  }
}
type QueueRow = ReturnType<typeof queueRow>

const queued = conversionRoutes({
  preview: 'f_shop.line_page',
  submit: 'f_shop.line_submit',
  records: queue,
  password: 'pay_pass',
  required: ['credit_type'],
  remark: '排队兑换F仓单',
  // Takes the points but gives nothing, because the receipts are only known once a price applies.
  // The row therefore starts with no fills.
  quote: (num, member, fields) => ({
    reply: {
      max_line: amountOf(member, pointsOf(fields)),
      min: queueBounds.min / 100,
      max: queueBounds.max / 100,
      show_button: true,
      str: '按排队先后依次成交，成交价位以当轮价位为准。',
      values: amount(num),
    },
    takes: { [pointsOf(fields)]: num },
    row: queueRow(Number(fields.credit_type), num, []),
  }),
})

/** The member's newest request in the queue is filled a minute later. */
function fillLater(member: Member) {
  // Picked before the delay, so that a request made in the meantime can't be filled in its place.
  const row = logOf(member, queue)[0] as QueueRow
  later(() => {
    const fill = fillOf(cents(row.f_point), round.price)
    // The logged row is changed in place and keeps its creation time. One fill covers all the
    // points, which turns the status to done: 4000 points at 480 bring 833 receipts.
    Object.assign(row, queueRow(row.credit_type, cents(row.f_point), [fill], row.createtime))
    move(member, 'f_credit', cents(fill.f_credit), '排队兑换F仓单')
  })
}

/** What was bought at each price, the dearest first. Receipts leave from the cheapest level on. */
function levelsOf(member: Member) {
  const bought = new Map<number, number>()
  const fills = (logOf(member, queue) as QueueRow[]).flatMap((row) => row.line_data)
  for (const { price, f_credit } of [...(logOf(member, exchanges) as Fill[]), ...fills])
    bought.set(cents(price), (bought.get(cents(price)) ?? 0) + cents(f_credit))

  // The balance is dealt out from the dearest level down, so whatever has left is missing at the
  // cheap end. With 500 bought at 480 and 500 at 475, a balance of 700 leaves 500 and 200. The
  // sort must come before this step, as `left` shrinks from level to level.
  let left = balanceOf(member, 'f_credit')
  return [...bought]
    .toSorted(([a], [b]) => b - a)
    .map(([price, held]) => {
      const rest = Math.min(held, left)
      left -= rest
      return { price, held, rest }
    })
}

/** A clear-out takes the cheapest level that holds anything, for nine tenths of its value. */
function clearOutOf(member: Member) {
  // Levels run from dear to cheap, so the last match is the cheapest. Without one, both figures
  // are 0. For 200 receipts at 475 the bonus is 855, nine tenths of 950.
  const { price = 0, rest = 0 } = levelsOf(member).findLast(({ rest }) => rest) ?? {}
  return { num: rest, bonus: Math.floor((rest * price * 9) / 1000) }
}

/** A pick-up takes up to five whole receipts of the cheapest level that has one. */
function pickupOf(member: Member) {
  // A level must hold a whole receipt by itself; parts of several levels aren't added up. A rest
  // of 250 gives 2 pieces.
  const { price = 0, rest = 0 } = levelsOf(member).findLast(({ rest }) => rest >= 100) ?? {}
  return { price, pieces: Math.min(5, Math.floor(rest / 100)) }
}

const store = forMembers({
  'f_shop.credit_warehouse'(fields, member) {
    const levels = levelsOf(member)
    // An empty or absent bound leaves that side open.
    const [low, high] = [cents(fields.min_price || '0'), fields.max_price ? cents(fields.max_price) : Infinity]
    const rows = levels
      .filter(({ price }) => price >= low && price <= high)
      .map(({ price, held, rest }) => ({
        price: amount(price),
        hold_num: amount(held),
        hold_num_rest: amount(rest),
        dividend_ratio: (rest / held).toFixed(2),
      }))
    // Totals cover all levels, also those outside the price filter.
    const total = (field: 'held' | 'rest') => amount(levels.reduce((sum, level) => sum + level[field], 0))
    const { num, bonus } = clearOutOf(member)
    return done({
      ...page(rows, fields),
      hold_num_all: total('held'),
      hold_num_rest_all: total('rest'),
      show_clear: num ? '1' : '0',
      show_take: pickupOf(member).pieces ? '1' : '0',
      num: amount(num),
      bonus: amount(bonus),
    })
  },

  'f_shop.take_info'(_, member) {
    const { price, pieces } = pickupOf(member)
    const rest_num = amountOf(member, 'f_credit')
    return done({ price: amount(price), take_num: `${pieces}`, rest_num, need_msg: pickupNotice, ...pickupGoods })
  },
})

const storeMoves = forPayers(
  {
    'f_shop.clear_submit'(_, member) {
      // Worked out afresh from the balance, not read from the request.
      const { num, bonus } = clearOutOf(member)
      if (!num) return refuse('暂无可清仓的仓单')
      const refusal = exchange(member, { takes: { f_credit: num }, gives: { credit2: bonus } }, 'F仓单清仓')
      return refusal ?? done({ bonus: amount(bonus) })
    },

    'f_shop.take_submit'(_, member) {
      const { pieces } = pickupOf(member)
      if (!pieces) return refuse('暂无可提货的仓单')
      // Pieces are whole receipts, the balance counts hundredths. `pickupOf` never offers more
      // than the level's rest, which is within the balance.
      move(member, 'f_credit', -pieces * 100, 'F仓单提货')
      const pickups = pickupsOf(member)
      // The id is taken from the length before the insertion: 9001 for the first pick-up, 9002 for
      // the next, with the newest in front.
      pickups.unshift({ id: 9001 + pickups.length, credit: 'f_credit', lots: [], pieces, createtime: now() })
      return done()
    },
  },
  'pay_pass',
)

/**
 * `fillLater` looks for the newest row in the queue, so it depends on the submit route having
 * logged the request first.
 */
export default defineZone({
  routes: { ...direct, ...queued, ...store, ...storeMoves, ...logRoutes(exchanges, queue) },
  extend: { 'f_shop.line_submit': (_, __, { member }) => fillLater(member!) },
  history: [
    sampleLog(exchanges, (day, at) => exchangeOf(day % 2, 500 * (1 + (day % 4)), priceOn(day), at).row),
    sampleLog(
      queue,
      (day, at) => {
        // The newest requests wait, those before are half filled, and the older ones are done.
        const fills = [fillOf(2000, priceOn(day), at), fillOf(2000, priceOn(day - 1), at)]
        // Days 1 and 2 get no fill, 3 and 4 get one, and from 5 on both, which use up the 4000
        // points.
        return queueRow(day % 2, 4000, fills.slice(0, Math.floor((day - 1) / 2)), at)
      },
      24,
    ),
  ],
  samples: { 'fshop/fjfen/duihuan/apply': ['', 'form=1'], 'fshop/cdprice/index': [{}, { member: '13800000002' }] },
})
