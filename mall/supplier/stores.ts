/*
 * Lets an approved supplier list and edit her stores and clerks and see what the stores sold per
 * day. forSuppliers hands each route her supplier record; the editing routes write straight into
 * its `stores` and `clerks`, and the listing routes read the same arrays. Sales are not kept
 * there: tradeOf works them out from store ids and the number of days back.
 */
import { amount, byId, daysAgo, defineZone, done, now, page, refuse, requires } from '../core/index.ts'
import { forSuppliers, SUPPLIER, type Supplier } from './suppliers.ts'

/**
 * Ids follow the position, 1 to 3, and clerks point to them by `roleid`, so reordering the names
 * would change the clerks' roles.
 */
const roleList = ['店长', '核销员', '理货员'].map((rolename, n) => ({ id: n + 1, rolename }))
const storeListOf = ({ stores }: Supplier) => stores.map(({ id, storename }) => ({ id, storename }))
/**
 * Starts at 101, even for an empty list. The floor keeps added stores out of settled.store_data,
 * which counts only ids below 100.
 */
const nextId = (rows: { id: number }[]) => Math.max(100, ...rows.map(({ id }) => id)) + 1
const sum = (numbers: number[]) => numbers.reduce((a, b) => a + b, 0)

/** What some stores sold so many days ago, in orders and cents. */
function tradeOf(storeids: number[], days: number) {
  // From 2 to 14 per store: store 10 has 70 % 13 + 2 = 7 today, worth 7 * 5890 = 41230 cents.
  const express = sum(storeids.map((id) => ((id * 7 + days * 5) % 13) + 2))
  const verified = sum(storeids.map((id) => (id * 3 + days * 7) % 5))
  return {
    date: daysAgo(days).slice(0, 10),
    express,
    verified,
    expressCents: express * (5890 + days * 37),
    verifiedCents: verified * 19_900,
  }
}

const routes = forSuppliers({
  'settled.store_list': (fields, { stores }) => done(page(stores, fields)),
  'settled.store_detail': requires(['id'], ({ id }, { stores }) =>
    byId(stores, id) ? done({ store: byId(stores, id) }) : refuse('门店不存在'),
  ),
  'settled.store_status': requires(['id', 'status'], ({ id, status }, { stores }) => {
    const store = byId(stores, id)
    if (!store) return refuse('门店不存在')
    store.status = Number(status)
    return done()
  }),
  'settled.store_edit': requires(
    ['logo', 'storename', 'lat', 'lng', 'address', 'saletime', 'realname', 'mobile', 'desc'],
    ({ id, ...fields }, { stores }) => {
      // `id` is split off so that Object.assign can't replace the numeric one. An id that matches
      // nothing is refused; without an id, a new store goes to the front.
      const store = byId(stores, id)
      if (store) Object.assign(store, fields)
      else if (id) return refuse('门店不存在')
      else stores.unshift({ ...fields, id: nextId(stores), status: 1 })
      return done()
    },
  ),

  'settled.store_data': requires(['type'], ({ type, storeid, start_time, end_time, ...fields }, supplier, { mid }) => {
    const storeids = supplier.stores
      .map(({ id }) => id)
      .filter((id) => id < 100 && (!storeid || id === Number(storeid)))
    // 45 days back from today, or none for another member or without a matching store. Dates
    // compare as text, both ends included; a `type` other than '0' drops days where `verified` is
    // 0.
    const days = Array.from({ length: mid === SUPPLIER && storeids.length ? 45 : 0 }, (_, n) =>
      tradeOf(storeids, n),
    ).filter(
      ({ date, verified }) =>
        (!start_time || date >= start_time) && (!end_time || date <= end_time) && (type === '0' || verified),
    )
    const totals = days.map(({ expressCents, verifiedCents }) => verifiedCents + (type === '0' ? expressCents : 0))
    const rows = days.map((day) => ({
      createtime: day.date,
      ordernums: day.express,
      orderprice: amount(day.expressCents),
      hexiaonums: day.verified,
      hexiaoprice: amount(day.verifiedCents),
    }))
    // Covers all matching days, not just the page. Without days it is false, as Math.max of
    // nothing would give -Infinity.
    const detail = totals.length > 0 && {
      all: amount(sum(totals)),
      max: amount(Math.max(...totals)),
      min: amount(Math.min(...totals)),
    }
    return done({ ...page(rows, fields), detail, storeList: storeListOf(supplier) })
  }),

  'settled.saler_list': ({ storeid, roleid, keyword = '', ...fields }, supplier) => {
    const rows = supplier.clerks
      .filter(
        (clerk) => (!storeid || clerk.storeid === Number(storeid)) && (!roleid || clerk.roleid === Number(roleid)),
      )
      .filter(({ salername, mobile }) => `${salername} ${mobile}`.includes(keyword.trim()))
      .map((clerk) => ({
        ...clerk,
        rolename: byId(roleList, clerk.roleid)?.rolename,
        storename: byId(supplier.stores, clerk.storeid)?.storename,
      }))
    return done({ ...page(rows, fields), roleList, storeList: storeListOf(supplier) })
  },
  'settled.saler_detail': ({ id }, supplier) => {
    const saler = byId(supplier.clerks, id)
    return id && !saler ? refuse('员工不存在') : done({ saler, roleList, storeList: storeListOf(supplier) })
  },
  'settled.saler_status': requires(['ids', 'status'], ({ ids, status }, { clerks }) => {
    // Compares whole ids, so '1,12' leaves clerk 2 alone.
    for (const clerk of clerks) if (ids.split(',').includes(String(clerk.id))) clerk.status = Number(status)
    return done()
  }),
  'settled.saler_edit': requires(
    ['logo', 'salername', 'roleid', 'mobile', 'storeid'],
    ({ id, logo, salername, mobile, roleid, storeid }, { clerks }) => {
      const clerk = byId(clerks, id)
      const fields = { logo, salername, mobile, roleid: Number(roleid), storeid: Number(storeid) }
      // `other !== clerk` lets an edited clerk keep the same mobile; for a new one, every clerk is
      // compared.
      if (clerks.some((other) => other !== clerk && other.mobile === mobile)) return refuse('该电话已是您的员工')
      if (clerk) Object.assign(clerk, fields)
      else if (id) return refuse('员工不存在')
      else clerks.unshift({ ...fields, id: nextId(clerks), status: 1, createtime: now() })
      return done()
    },
  ),
})

export default defineZone({ routes })
