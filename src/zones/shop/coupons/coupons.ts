import { isSame, numberOf, type Amount, type Code, type Flag, type Id } from '@/app/values'

interface CouponFace {
  couponname?: string
  /** Any value but 0 and "" puts "￥" before the figure. */
  backpre?: Flag
  _backmoney?: Amount
  /** 0: an amount off; 1: a discount rate; 2: a return after the purchase. */
  backtype?: Code
  title2?: string
}

/** A row of the coupon centre or of the member's own list. */
export interface CouponCard extends CouponFace {
  id: Id
  /** In the centre: a line of terms, and 1 if none is left. */
  title4?: string
  isdisa?: Code
  /** In the member's list. 0: usable; 1: used; else expired. */
  check?: Code
  past?: Flag
  timestr?: string
}

export interface CouponDetail extends CouponFace {
  title3?: string
  backmoney?: Amount
  backcredit?: Amount
  backredpack?: Amount
  /** 0 or empty: for ever; 1: `timedays` days from the claim; else the text to show. */
  timestr?: Code
  timedays?: Amount
  /** The server's verb for claiming it, such as "领取" or "兑换". */
  gettypestr?: string
  money?: Amount
  credit?: Amount
  merchname?: string
  islimitlevel?: Code
  coupontype?: Code
  limitdiscounttype?: Code
  limitgoodtype?: Code
  limitgoodcatetype?: Code
}

interface LevelCondition {
  status?: Flag
  name?: string
  commissionname?: string
  level?: { levelname?: string }[]
}

export interface CouponInfo {
  list?: CouponDetail
  /** Whether the member may claim it; `msg` is the button's text either way. */
  pass?: Flag
  msg?: string
  desc?: string
  /** The member levels and the commission levels that may claim it. */
  islm?: LevelCondition
  islc?: LevelCondition
  goods?: { title?: string }[]
  category?: { name?: string }[]
}

/** What a coupon of the kind "return" pays back, part by part. */
export const returnsOf = ({ backmoney, backcredit, backredpack }: CouponDetail) =>
  Object.entries({ 余额: backmoney, 积分: backcredit, 红包: backredpack })
    .filter(([, amount]) => numberOf(amount) > 0)
    .map(([unit, amount]) => `${amount}${unit}`)

export const countsFromClaim = ({ timestr }: CouponDetail) => isSame(timestr, 1)

export function validityOf(coupon: CouponDetail) {
  const { timestr, timedays, gettypestr = '' } = coupon
  if (countsFromClaim(coupon)) return `即${gettypestr}日内${timedays ?? ''}天有效`
  return !timestr || timestr === '0' ? '永久有效' : String(timestr)
}

const levelsOf = (condition: LevelCondition) => (condition.level ?? []).map(({ levelname }) => levelname).join('、')

/** Who may claim the coupon; no lines if everyone may. */
export function claimLimits({ list, islm, islc }: CouponInfo) {
  if (!isSame(list?.islimitlevel, 1)) return []
  const lines = ['用户必须达到以下条件之一：']
  if (islm?.status && levelsOf(islm)) lines.push(`会员：${levelsOf(islm)}`)
  if (islc?.status) lines.push(levelsOf(islc) || `${islc.name ?? ''}：${islc.commissionname ?? ''}`)
  return lines
}

const discountLimits = [
  '',
  '不允许与促销优惠同时使用',
  '不允许与会员折扣同时使用',
  '不允许与促销优惠和会员折扣同时使用',
]

/** Where the coupon can be used; no lines if anywhere. */
export function usageLimits({ list = {}, goods = [], category = [] }: CouponInfo) {
  return [
    isSame(list.coupontype, 2) && '本优惠券只能在收银台中使用',
    discountLimits[Number(list.limitdiscounttype)],
    isSame(list.limitgoodtype, 1) && `允许以下商品使用：${goods.map(({ title }) => title).join('、')}`,
    isSame(list.limitgoodcatetype, 1) && `允许以下商品分类使用：${category.map(({ name }) => name).join('、')}`,
  ].filter((line): line is string => !!line)
}
