/*
 * Lists coupons, shows their terms and lets members claim them. A claim has two steps: the pay
 * request records it and returns its logid, then settle checks it again, takes any credit and
 * hands over the coupon. Coupons that cost money are settled by the chat payment, which finds the
 * claim through its prepayid. The member's held ids live with shopperOf, while used coupons and
 * begun claims live in recordsOf. Placing an order adds its coupon to the used ones.
 */
import {
  amount,
  balanceOf,
  byId,
  daysAgo,
  defineZone,
  done,
  forMembers,
  memberState,
  move,
  page,
  refuse,
  requires,
  type Member,
  type Routes,
} from '../core/index.ts'
import { couponCard, coupons, shopperOf, shops, type Coupon } from '../core/shop/index.ts'

/**
 * The three tests don't exclude each other: a coupon with both credit and money falls under 2 and
 * 3.
 */
const categories = [
  { id: 1, name: '免费领', has: ({ credit, money }: Coupon) => !credit && !money },
  { id: 2, name: '积分兑', has: ({ credit }: Coupon) => !!credit },
  { id: 3, name: '超值购', has: ({ money }: Coupon) => !!money },
]

/**
 * from and off are in cents, so this one takes 50 off from 100 on. obstacle recognises it by
 * identity, so it must stay one shared object.
 */
const soldOut: Coupon = { id: 90, couponname: '周年庆满100减50', from: 10_000, off: 5000 }
/**
 * Appears only among the past coupons of members with history; it isn't on offer.
 */
const expired: Coupon = { id: 91, couponname: '中秋满129减15', from: 12_900, off: 1500 }
const offers = [...coupons, soldOut]

/** The coupons that a member has used, and each claim that was begun; its `logid` is its place in the list, from 1. */
const recordsOf = memberState(({ hasHistory }) => ({
  used: hasHistory ? [soldOut] : [],
  claims: [] as { coupon: Coupon; settled?: true }[],
}))

/**
 * Money goes before credit, so a coupon that needs both is bought, not exchanged.
 */
const verbOf = ({ credit, money }: Coupon) => (money ? '购买' : credit ? '兑换' : '领取')
const shopNameOf = ({ merchid }: Coupon) => (merchid ? byId(shops, merchid)!.merchname : '')

/**
 * Adds the texts shared by the lists and the detail; a from of 10000 reads 满100元可用, and none reads
 * 无门槛.
 */
function face(coupon: Coupon) {
  const { backmoney, ...card } = couponCard(coupon)
  return { ...card, _backmoney: backmoney!.toFixed(2), title2: coupon.from ? `满${coupon.from / 100}元可用` : '无门槛' }
}

function termsLine(coupon: Coupon) {
  if (coupon.money) return `${amount(coupon.money)}元购买，全场通用`
  if (coupon.credit) return `${coupon.credit / 100}消费积分兑换，全场通用`
  return coupon.merchid ? `限${shopNameOf(coupon)}店铺商品` : '全场通用'
}

/** Why a member can't claim a coupon now, if so. */
function obstacle(coupon: Coupon, member?: Member) {
  if (coupon === soldOut) return '已发完'
  if (member && shopperOf(member).coupons.includes(coupon.id)) return '您已领取过该优惠券'
  // The balance and coupon.credit are both in hundredths, so a credit of 500 is shown as 5 but
  // compared as 500.
  if (member && balanceOf(member, 'expense_credit') < (coupon.credit ?? 0)) return '消费积分不足'
}

function settle(member: Member, logid: string | undefined, { paid = false } = {}) {
  // A logid counts from 1, so 3 finds claims[2]; a missing or unknown one finds nothing and is
  // refused.
  const claim = recordsOf(member).claims[Number(logid) - 1]
  if (!claim || claim.settled) return refuse('领取记录不存在')
  const { coupon } = claim
  // The obstacles are checked again because things may have changed since the claim began: two
  // claims for one coupon can be open, and only the first may succeed.
  const message = obstacle(coupon, member) ?? (coupon.money && !paid && '尚未支付')
  if (message) return refuse(message)
  if (coupon.credit) move(member, 'expense_credit', -coupon.credit, `兑换优惠券：${coupon.couponname}`)
  shopperOf(member).coupons.unshift(coupon.id)
  // Stops the same claim from taking credit and giving the coupon a second time.
  claim.settled = true
  return done()
}

const routes: Routes = {
  'sale.coupon.getcategory': () => done({ list: categories.map(({ id, name }) => ({ id, name })) }),

  'sale.coupon.getlist': requires(['page'], (fields) => {
    // With no known category Boolean serves as the test, which keeps every coupon.
    const rows = offers
      .filter(byId(categories, fields.cateid)?.has ?? Boolean)
      .map((coupon) => ({ ...face(coupon), title4: termsLine(coupon), isdisa: coupon === soldOut ? 1 : 0 }))
    return done(page(rows, fields))
  }),

  'sale.coupon.detail.info': requires(['id'], ({ id }, { member }) => {
    const coupon = byId(offers, id)
    if (!coupon) return refuse('优惠券不存在')
    // Both are taken out of the card so that the reply can give _backmoney as title3, without
    // trailing zeros: 8.50 becomes 8.5.
    const { _backmoney, title2, ...card } = face(coupon)
    const closed = obstacle(coupon, member)
    return done({
      list: {
        ...card,
        title3: `${Number(_backmoney)}${coupon.rate ? '折' : ''}`,
        title2,
        timestr: 1,
        timedays: 30,
        gettypestr: verbOf(coupon),
        money: amount(coupon.money ?? 0),
        credit: (coupon.credit ?? 0) / 100,
        merchname: shopNameOf(coupon),
        islimitlevel: coupon.rate ? 1 : 0,
        limitdiscounttype: coupon.rate ? 2 : 0,
      },
      pass: !closed,
      msg: closed ?? `立即${verbOf(coupon)}`,
      desc: '<p>每笔订单限用一张，不抵运费，不设找零。订单退款后优惠券不予退回。</p>',
      islm: { status: 1, level: [{ levelname: '普通用户' }, { levelname: '银牌会员' }, { levelname: '金牌会员' }] },
    })
  }),

  ...forMembers({
    'sale.coupon.my.getlist': requires(['page'], (fields, member) => {
      // Held ids are looked up in coupons alone, without a check, so each of them must exist
      // there.
      const held = shopperOf(member).coupons.map((id) => byId(coupons, id)!)
      const past = member.hasHistory ? [expired] : []
      // The place gives the list: none is 0, used is 1, past is 2. An unknown cate gives -1, hence
      // an empty list.
      const check = ['', 'used', 'past'].indexOf(fields.cate ?? '')
      const rows = ([held, recordsOf(member).used, past][check] ?? []).map((coupon) => ({
        ...face(coupon),
        check,
        ...(check === 2 && { past: 1, timestr: daysAgo(80) }),
      }))
      return done(page(rows, fields))
    }),

    'sale.coupon.detail.pay': requires(['id'], ({ id }, member) => {
      const coupon = byId(offers, id)
      const message = coupon ? obstacle(coupon, member) : '优惠券不存在'
      if (message) return refuse(message)
      // push returns the new length, which is the logid. Claims must never be removed, or later
      // logids would point to the wrong one.
      const logid = recordsOf(member).claims.push({ coupon: coupon! })
      const wechat = { appid: 'sample', partnerid: '1', package: 'Sign=WXPay', noncestr: 'n', timestamp: 1, sign: 's' }
      return done({ logid, wechat: !!coupon!.money && { ...wechat, prepayid: [`coupon-${logid}`] } })
    }),

    'sale.coupon.detail.payresult': requires(['logid'], ({ logid }, member) => settle(member, logid)),
  }),
}

export default defineZone({
  routes,
  overrides: [
    {
      // Only payments begun here are taken over; coupon-3 settles claim 3 as paid.
      when: ({ prepayid }) => prepayid?.startsWith('coupon-'),
      routes: forMembers({
        'sample.chat_paid': ({ prepayid }, member) => settle(member, prepayid!.split('-')[1], { paid: true }),
      }),
    },
  ],
  extend: {
    'order.create.submit': (_, { couponid }, { member }) => {
      // The newest goes first; an order without a known coupon records nothing.
      const coupon = byId(coupons, couponid)
      if (coupon) recordsOf(member!).used.unshift(coupon)
    },
  },
  menu: { 账户: { 我的优惠券: 'coupon/mine' } },
  samples: { 'coupon/detail': ['id=5', 'id=3'] },
})
