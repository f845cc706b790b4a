/*
 * Lets members convert between assets and give vouchers to one another. Each conversion supplies a
 * `quote` that turns a quantity into what is taken, what is given and the figures to show, and
 * `conversionRoutes` builds the preview and submit routes from it. Gifts have handlers of their
 * own, which share `giftCosts` so that preview and payment agree. Quantities are counted in
 * hundredths and become text through `amount`.
 */
import {
  amount,
  amountOf,
  cents,
  conversionRoutes,
  defineZone,
  done,
  exchange,
  forMembers,
  forPayers,
  logGift,
  logRoutes,
  move,
  now,
  receiverOf,
  refuse,
  requires,
  sampleGifts,
  sampleLedger,
  sampleLog,
  type Member,
  type Session,
} from '../core/index.ts'

const changes = 'member.credit_all_change_log'

/**
 * Takes its numbers in hundredths. The fee comes on top of what is converted, so 2400 given with a
 * fee of 120 shows a total of 2520. Sample rows pass their own time as `at`.
 */
const changeRow = (from: string, to: string, given: number, gained: number, fee = 0, at = now()) => ({
  change_credit_type: from,
  gain_credit_type: to,
  change_credit_num: amount(given),
  gain_credit_num: amount(gained),
  loss_change_credit_num_fee: amount(fee),
  loss_change_credit_num_all: amount(given + fee),
  create_time: at,
})

/** Vouchers are bought, and contribution value is transferred, in tens. */
const step = 10
/**
 * The step is in whole units and `num` in hundredths, hence the factor 100: 2000 (20.00) passes,
 * 1500 (15.00) leaves 500 and is refused.
 */
const isInSteps = (num: number) => num % (step * 100) === 0

const transfer = conversionRoutes({
  preview: 'member.e_contribution_change_detail',
  submit: 'member.e_contribution_change',
  records: changes,
  quantity: 'change_num',
  required: ['change_type'],
  remark: '划转至E购特区',
  // Two units of contribution value pay for one of `credit_tq`: a quantity of 10.00 takes 20.00
  // and gives 10.00. A string as the result is the reason for a refusal.
  quote(num, member) {
    if (!isInSteps(num)) return `需以${step}倍整数划转`
    const detail = {
      e_contribution: amountOf(member, 'e_contribution'),
      e_contribution_to_credit_tq_times: `${step}`,
      loss_e_contribution: amount(num * 2),
    }
    return {
      reply: { detail },
      takes: { e_contribution: num * 2 },
      gives: { credit_tq: num },
      row: changeRow('e_contribution', 'credit_tq', num * 2, num),
    }
  },
})

const purchase = conversionRoutes({
  preview: 'e_special.buy_credit_xfj_detail',
  submit: 'e_special.buy_credit_xfj',
  quantity: 'buy_num',
  remark: '购买消费券',
  quote(num, member) {
    if (!isInSteps(num)) return `需以${step}倍整数购买`
    const detail = {
      credit2: amountOf(member, 'credit2'),
      credit_xfj: amountOf(member, 'credit_xfj'),
      buy_credit_xfj_times: `${step}`,
    }
    return { reply: { detail }, takes: { credit2: num }, gives: { credit_xfj: num } }
  },
})

const toReceipts = conversionRoutes({
  preview: 'member.credit_xfj_change_detail',
  submit: 'member.credit_xfj_change',
  records: changes,
  quantity: 'change_num',
  required: ['change_type'],
  remark: '消费券兑换T仓单',
  // One receipt costs 12 vouchers and a fee of 0.6, rounded up to a whole hundredth. For 2.00
  // receipts, `num` is 200: 2400 for the vouchers plus 120 for the fee, so 25.20 is taken.
  quote(num, member) {
    const [vouchers, fee] = [num * 12, Math.ceil(num * 0.6)]
    const detail = {
      credit_xfj: amountOf(member, 'credit_xfj'),
      credit1: amountOf(member, 'credit1'),
      min: '2',
      max: '500',
      loss_credit_xfj: amount(vouchers),
      loss_credit_xfj_fee: amount(fee),
      loss_credit_xfj_all: amount(vouchers + fee),
    }
    return {
      reply: { detail },
      takes: { credit_xfj: vouchers + fee },
      gives: { credit1: num },
      row: changeRow('credit_xfj', 'credit1', vouchers, num, fee),
    }
  },
})

const giftBounds = { bestow_num_min: 10, bestow_num_max: 200 }

function giftCosts(bestow_num = '') {
  // A quantity that yields NaN counts as 0, so the preview shows zero costs, and the range check
  // refuses the gift.
  const num = cents(bestow_num) || 0
  // The giver pays 5% on top, rounded up: a gift of 100.00 costs 105.00, and the receiver gets the
  // full 100.00.
  const fee = Math.ceil(num * 0.05)
  const figures = {
    bestow_num: amount(num),
    bestow_gain_num: amount(num),
    loss_bestow_type_num: amount(fee),
    loss_bestow_type_num_all: amount(num + fee),
  }
  return { num, total: num + fee, figures }
}

const voucherGift = {
  ...forMembers({
    'member.bestow_detail': ({ bestow_num }, member) =>
      done({ detail: { credit_xfj: amountOf(member, 'credit_xfj'), ...giftBounds, ...giftCosts(bestow_num).figures } }),
  }),
  ...forPayers({
    'member.bestow': requires(['mobile', 'bestow_num'], ({ mobile, bestow_num }, giver: Member, session: Session) => {
      // A string here is the reason why the gift can't go to that number.
      const receiver = receiverOf(session, giver, mobile)
      if (typeof receiver === 'string') return refuse(receiver)
      const { num, total, figures } = giftCosts(bestow_num)
      if (num < giftBounds.bestow_num_min * 100 || num > giftBounds.bestow_num_max * 100)
        return refuse('转赠数量超出范围')
      // The giver pays first. If `exchange` refuses, the handler returns before the receiver is
      // credited or the gift is logged.
      const refusal = exchange(giver, { takes: { credit_xfj: total } }, `转赠给${receiver.mobile}`)
      if (refusal) return refusal
      move(receiver, 'credit_xfj', num, `${giver.mobile}转赠`)
      logGift(giver, receiver, { bestow_type: 'credit_xfj', ...figures })
      return done()
    }),
  }),
}

export default defineZone({
  routes: { ...transfer, ...purchase, ...toReceipts, ...logRoutes(changes) },
  overrides: [{ when: { bestow_type: 'credit_xfj' }, routes: voucherGift }],
  history: [
    sampleLedger('credit_tq', [
      ['E购贡献值划转', 3000],
      ['特区订单赠送', 800],
      ['特区购物消耗', -2000],
    ]),
    sampleLedger('credit_xfj', [
      ['购买消费券', 5000],
      ['特区购物支付', -3800],
    ]),
    sampleGifts('credit_xfj'),
    sampleLog(changes, (day, at) =>
      day % 2
        ? changeRow('e_contribution', 'credit_tq', 2000, 1000, 0, at)
        : changeRow('credit_xfj', 'credit1', 2400, 200, 120, at),
    ),
  ],
})
