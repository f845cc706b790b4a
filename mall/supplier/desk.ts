/*
 * Runs the desk where vouchers are checked and used up. Access is layered: `atDesk` finds out
 * where the member works and refuses anyone without a post, and `withVoucher` builds on it to find
 * the voucher by its code. Using a voucher adds an entry to its `logs`, and the history page is
 * made from those entries. All lookups go through the members of the session, so a desk sees the
 * vouchers of each of them.
 */
import {
  byId,
  defineZone,
  done,
  forMembers,
  now,
  page,
  refuse,
  requires,
  type Fields,
  type Member,
  type Reply,
  type Session,
} from '../core/index.ts'
import { shops } from '../core/shop/index.ts'
import { HOLDER, mobileOf, supplierOf } from './suppliers.ts'
import { cateOf, codeOf, leftOf, validityOf, voucherRow, vouchersOf, type Voucher } from './vouchers.ts'

/**
 * The name of the store is missing when a supplier has no store yet or when a clerk's store can't
 * be found.
 */
interface Post {
  salername: string
  storename?: string
}

/** Where a member stands at a desk, as a supplier or as a clerk on duty. Any desk of the sample takes any voucher. */
function postOf(member: Member, { members }: Session): Post | undefined {
  const own = supplierOf(member)
  // A member who is an admitted supplier acts under their own name at their first store, even if
  // they are also a clerk elsewhere.
  if (own.status === 4) return { salername: member.realname, storename: own.stores[0]?.storename }
  // Clerks are matched by phone number, and a clerk whose `status` is off is passed over. With
  // several matches the first one counts.
  for (const { clerks, stores } of members.map(supplierOf)) {
    const clerk = clerks.find(({ mobile, status }) => mobile === member.mobile && status)
    if (clerk) return { salername: clerk.salername, storename: byId(stores, clerk.storeid)?.storename }
  }
}

/**
 * Turns a route for a post into a route for a member, so the routes themselves never meet somebody
 * without one.
 */
const atDesk =
  (route: (fields: Fields, post: Post, session: Session) => Reply) =>
  (fields: Fields, member: Member, session: Session) => {
    const post = postOf(member, session)
    return post ? route(fields, post, session) : refuse('您无核销权限')
  }

const withVoucher = (route: (voucher: Voucher, post: Post, fields: Fields) => Reply) =>
  atDesk((fields, post, { members }) => {
    const { id, verifycode } = fields
    // The code alone is enough. If an id comes along, both must fit the same voucher.
    const voucher = members
      .flatMap(vouchersOf)
      .find((one) => codeOf(one) === verifycode && (!id || one.id === Number(id)))
    if (!voucher) return refuse('未查询到核销商品，请核对核销码')
    // Only an expired voucher is stopped here. One that is used up still gets through, so its
    // details can be shown, and the route that uses vouchers checks the remaining count itself.
    return cateOf(voucher) === 'past' ? refuse('该核销码已过期') : route(voucher, post, fields)
  })

const shopOf = ({ merchid }: Voucher) => byId(shops, merchid)?.merchname

/**
 * Makes one row for each time the voucher was used. The texts to search go beside the row and not
 * into it, so the log can be searched by code or phone without adding them as columns.
 */
function entriesOf(voucher: Voucher) {
  const { line, ordersn, createtime, merchid, owner } = voucher
  const goodssn = `SP${line.goodsid}`
  const searched = {
    ordersn,
    verifycode: codeOf(voucher),
    member: `${owner.nickname} ${owner.mobile}`,
    goodstitle: line.title,
    goodssn,
  }
  // The status is that of the voucher now, not at the time of the entry. When the last use is
  // gone, its older rows read 已完成 as well.
  return voucher.logs.map(({ verifydate, verifynum }) => ({
    searched: searched as Fields,
    entry: {
      goods: [{ ...line, goodssn }],
      ordersn,
      createtime,
      merchid,
      verifydate,
      verifynum,
      status: cateOf(voucher) === 'use' ? '已完成' : '待使用',
      merchname: shopOf(voucher),
      nickname: owner.nickname,
      verifygoods_endtime: validityOf(voucher),
      goodscount: line.total,
      price: line.price,
      dispatchprice: '0.00',
    },
  }))
}

export default defineZone({
  routes: forMembers({
    'verify.verifygoods.getinfo': atDesk((_, __, { member }) =>
      done({ list: { avatar: member!.avatar, nickname: member!.nickname, mobile: member!.mobile } }),
    ),
    'verify.verifygoods.search': requires(
      ['verifycode'],
      withVoucher(({ id }) => done({ verifygoodid: id })),
    ),
    'verify.verifygoods.getdetail': withVoucher((voucher, store) =>
      done({
        list: { ...voucher.line, shopname: shopOf(voucher), limitnum: voucher.limitnum },
        store,
        termofvalidity: validityOf(voucher),
        lastverifys: leftOf(voucher),
      }),
    ),
    'verify.verifygoods.complete': requires(
      ['verifycode', 'times'],
      withVoucher((voucher, { salername, storename = '' }, { times, remarks = '' }) => {
        const verifynum = Number(times)
        // Written as a negation so that NaN, from a text that is no number, is refused too. A
        // `limitnum` of 0 or none means no limit; otherwise 3 uses with 2 left are refused.
        if (!(verifynum >= 1) || (voucher.limitnum && verifynum > leftOf(voucher))) return refuse('剩余次数不足')
        // The newest use goes to the front. This entry must be added before the next line asks
        // `leftOf`, or the last use would not be noticed.
        voucher.logs.unshift({ verifydate: now(), salername, storename, verifynum, remarks })
        // The order is finished only when no use is left. A voucher that came without an order has
        // nothing to finish.
        if (voucher.order && !leftOf(voucher)) Object.assign(voucher.order, { status: 3, finishtime: now() })
        return done()
      }),
    ),
    'verify.verifygoods.log': atDesk(({ keyword = '', searchfield, ...fields }, _, { members }) => {
      // With a `searchfield` only that text is searched, otherwise all of them joined together. An
      // unknown field drops each row instead of failing, and an empty keyword keeps them all.
      // Dates are compared as text, newest first.
      const rows = members
        .flatMap(vouchersOf)
        .flatMap(entriesOf)
        .filter(({ searched }) =>
          (searchfield ? searched[searchfield] : Object.values(searched).join(' '))?.includes(keyword.trim()),
        )
        .map(({ entry }) => entry)
        .sort((a, b) => b.verifydate.localeCompare(a.verifydate))
      return done(page(rows, fields))
    }),
    'settled.verifycode_by_mobile': requires(
      ['mobile'],
      atDesk(({ mobile }, _, { members }) => {
        // A voucher is listed only while `cateOf` gives nothing, which leaves out those used up or
        // expired. An unknown phone number gives an empty list and no refusal.
        const list = members
          .filter((member) => member.mobile === mobile)
          .flatMap(vouchersOf)
          .filter((voucher) => !cateOf(voucher))
          .map((voucher) => ({
            ...voucherRow(voucher),
            verifycode: codeOf(voucher),
            codeinvalidtime: validityOf(voucher),
            rest_num: voucher.limitnum ? leftOf(voucher) : '不限',
          }))
        return done({ total: list.length, list })
      }),
    ),
  }),
  extend: {
    'member.get_userinfo': (result, _, session) => void (result.saler = postOf(session.member!, session) ? 1 : 0),
  },
  samples: { 'verify/search': `mobile=${mobileOf(HOLDER)}`, 'verify/confirm': 'id=1&verifycode=823200001' },
})
