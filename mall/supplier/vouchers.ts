/*
 * Keeps each member's vouchers and shows them by tab and in detail. The list starts with samples
 * or empty, and vouchersOf adds one for each paid store order before it returns the list. Uses
 * left, expiry, tab and code are not stored but derived from `limitnum`, `logs`, `createtime` and
 * the ids whenever a route asks.
 */
import {
  byId,
  DAY,
  daysAgo,
  defineZone,
  done,
  formatDate,
  forMembers,
  memberState,
  nowMs,
  page,
  parseTime,
  picture,
  refuse,
  requires,
  type Member,
} from '../core/index.ts'
import { goods, ordersOf, specialOf, type Order } from '../core/shop/index.ts'
import { HOLDER, mobileOf } from './suppliers.ts'

interface Use {
  verifydate: string
  salername: string
  storename: string
  /**
   * Pieces taken in this one use, which can be more than one.
   */
  verifynum: number
  remarks: string
}

export interface Voucher {
  id: number
  owner: Member
  line: {
    goodsid: number
    thumb: string
    title: string
    subtitle: string
    optiontitle: string
    price: string
    total: number
  }
  merchid: number
  ordersn: string
  /**
   * The 90 days of validity run from here.
   */
  createtime: string
  /** 0 for any number of uses. */
  limitnum: number
  logs: Use[]
  /** The order of the main shop that it came from. Sample vouchers have none, and name their stores themselves. */
  order?: Order
}

/**
 * Owner 232 and voucher 1 give 823200001. Padding only lengthens, so a mid above 999 or an id
 * above 99999 would make the code longer.
 */
export const codeOf = ({ owner, id }: Voucher) => `8${String(owner.mid).padStart(3, '0')}${String(id).padStart(5, '0')}`
const expiryOf = ({ createtime }: Voucher) => parseTime(createtime) + 90 * DAY
export const validityOf = (voucher: Voucher) => formatDate(expiryOf(voucher))
/**
 * Adds up pieces instead of counting entries: a single use of 2 counts as 2.
 */
const usesOf = ({ logs }: Voucher) => logs.reduce((sum, { verifynum }) => sum + verifynum, 0)
/**
 * 0 means either used up or unlimited, so check `limitnum` first, as cateOf does. A limit of 5
 * with 2 used leaves 3.
 */
export const leftOf = (voucher: Voucher) => voucher.limitnum && voucher.limitnum - usesOf(voucher)

/** The tab that lists it: '' while it can be used. */
export const cateOf = (voucher: Voucher) =>
  voucher.limitnum && !leftOf(voucher) ? 'use' : expiryOf(voucher) < nowMs() ? 'past' : ''

/**
 * The part that the list and the detail share. The id at the end of `verifysn` tells apart
 * vouchers created at the same moment.
 */
export const voucherRow = (voucher: Voucher) => ({
  id: voucher.id,
  verifysn: `HX${voucher.createtime.replace(/\D/g, '')}${voucher.id}`,
  thumb: voucher.line.thumb,
  title: voucher.line.title,
  limitnum: voucher.limitnum,
})

function sampleVouchers(owner: Member): Voucher[] {
  // All samples share the first goods with a `store` special; if there were none, reading `id`
  // would throw.
  const goodsid = goods.find((item) => specialOf(item).store)!.id
  // Title, picture, price, limit, age in days, and pieces per use. The rows cover each tab: the
  // first three are still usable, the fourth is used up, and the fifth, 130 days old, is past.
  const samples = [
    ['阳澄湖大闸蟹礼券 三次提货卡', 'crab', '598.00', 3, 2, []],
    ['鲜榨果汁畅饮季卡', 'tropical-drink', '199.00', 0, 12, [1, 1]],
    ['当季鲜果礼篮 五次卡', 'basket+red-apple', '399.00', 5, 30, [2]],
    ['草莓采摘亲子券', 'strawberry', '88.00', 1, 45, [1]],
    ['冰镇西瓜兑换券', 'watermelon', '39.90', 2, 130, []],
  ] as const
  return samples.map(([title, thing, price, limitnum, days, uses], n) => ({
    id: n + 1,
    owner,
    limitnum,
    merchid: 1,
    line: { goodsid, thumb: picture(thing), title, subtitle: '到店出示核销码', optiontitle: '', price, total: 1 },
    createtime: daysAgo(days),
    ordersn: `LH${daysAgo(days).replace(/\D/g, '')}${42_000 + n}`,
    logs: uses.map((verifynum, i) => ({
      verifydate: daysAgo(days / (i + 2)),
      salername: '许小棠',
      storename: '澜禾鲜生（旗舰店）',
      verifynum,
      remarks: i ? '' : '顾客到店自提',
    })),
  }))
}

const issuedTo = memberState((member) => (member.mid === HOLDER ? sampleVouchers(member) : []))

/** A member's vouchers. A paid order for a store gets one with the order's id, and a use for each piece. */
export function vouchersOf(owner: Member) {
  // The kept list itself, not a copy, so vouchers added below are still there on the next call.
  const vouchers = issuedTo(owner)
  for (const order of ordersOf(owner)) {
    const { id, isverify, status, lines, merchid, ordersn, createtime, finishtime } = order
    // Skips orders that aren't for a store or have a status below 1. The id check stops a second
    // call from adding the same voucher again.
    if (!isverify || status < 1 || byId(vouchers, id)) continue
    const line = lines[0]!
    // An order with status 3 starts fully used: 2 pieces of a limit of 2 leave 0, which puts it
    // under 'use'.
    const logs =
      status === 3
        ? [
            {
              verifydate: finishtime,
              salername: '许小棠',
              storename: order.store?.storename ?? '',
              verifynum: line.total,
              remarks: '',
            },
          ]
        : []
    vouchers.unshift({ id, owner, line, merchid, ordersn, createtime, limitnum: line.total, logs, order })
  }
  // The voucher holds the order object, so a status of -1 set on it later hides the voucher.
  // Samples have no order and stay.
  return vouchers.filter(({ order }) => order?.status !== -1)
}

const member = mobileOf(HOLDER)

export default defineZone({
  routes: forMembers({
    'verifygoods.getlist': ({ cate = '', ...fields }, member) => {
      // Without `cate` the usable ones are listed. `show_num` is what was used on the 'use' tab
      // and what is left on the others, with 0 for unlimited.
      const rows = vouchersOf(member)
        .filter((voucher) => cateOf(voucher) === cate)
        .map((voucher) => ({
          ...voucherRow(voucher),
          termofvalidity: validityOf(voucher),
          show_num: cate === 'use' ? usesOf(voucher) : leftOf(voucher),
        }))
      return done(page(rows, fields))
    },
    'verifygoods.getdetail': requires(['id'], ({ id }, member) => {
      const voucher = byId(vouchersOf(member), id)
      if (!voucher) return refuse('核销商品不存在')
      const { order, merchid, logs } = voucher
      // A voucher from an order names that order's store, or 0 without one; a sample names five
      // stores and their count.
      const stores = order
        ? { orderid: order.id, storeid: order.store?.id ?? 0 }
        : { storeid: '10,11,12,13,14', countstores: 5 }
      const cate = cateOf(voucher)
      return done({
        list: {
          ...voucherRow(voucher),
          ...stores,
          merchid,
          used: Number(cate === 'use'),
          past: Number(cate === 'past'),
        },
        verifynum: usesOf(voucher),
        limitdatestr: validityOf(voucher),
        verifycode: codeOf(voucher),
        logs,
      })
    }),
  }),
  samples: {
    'verify/mine/index': { member },
    'verify/mine/detail': [2, 3, 4, 5].map((id) => ({ member, query: `id=${id}` })),
    'verify/store/index': 'ids=10,11,12,13,14&merchid=1',
    'verify/store/detail': 'id=10&merchid=1',
  },
})
