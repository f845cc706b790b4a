/*
 * Lets members list, save, choose and delete their delivery addresses. Entries are changed in
 * place in the member's own list, and `makeDefault` moves the default mark, so that at most one
 * address has it.
 */
import { defineZone, done, forMembers, nowMs, page, refuse, type Address } from '../core/index.ts'

const routes = forMembers({
  'member.address.get_list': (fields, { addresses }) => done(page(addresses, fields, 10)),

  'member.address.get_address_by_id': ({ id }, { addresses }) => {
    const found = addresses.find((one) => one.id === Number(id))
    return found ? done(found) : refuse('该收货地址不存在')
  },

  'member.address.submit': ({ id, isdefault, ...typed }, { addresses }) => {
    const known = addresses.find((one) => one.id === Number(id))
    // Without an `id` a new address is meant; an `id` that isn't found must not create one.
    if (id && !known) return refuse('该收货地址不存在')
    const { realname = '', mobile = '', province = '', city = '', area = '', address = '' } = typed
    // `city` and `area` may stay empty.
    if (!realname || !mobile || !province || !address) return refuse('请完善收货地址')
    const fields = { realname, mobile, province, city, area, address, isdefault: 0 as const }
    // A known address keeps its `id` and `street`; a new one gets the time as its `id`.
    const saved: Address = Object.assign(known ?? { id: nowMs(), street: '' }, fields)
    if (!known) addresses.push(saved)
    // Runs after the push, so a first address counts itself and becomes the default unasked.
    if (isdefault === '1' || addresses.length === 1) makeDefault(addresses, saved)
    return done()
  },

  'member.address.setdefault': ({ id }, { addresses }) => {
    const chosen = addresses.find((one) => one.id === Number(id))
    if (!chosen) return refuse('该收货地址不存在')
    makeDefault(addresses, chosen)
    return done()
  },

  'member.address.delete': ({ id }, member) => {
    // Puts a new array on the member, so an earlier reference to the list goes stale. An unknown
    // `id` changes nothing and still succeeds.
    member.addresses = member.addresses.filter((one) => one.id !== Number(id))
    return done()
  },
})

/**
 * Compares by identity: `chosen` must be the object from the list, as a copy would leave no
 * default.
 */
function makeDefault(addresses: Address[], chosen: Address) {
  for (const one of addresses) one.isdefault = one === chosen ? 1 : 0
}

export default defineZone({ routes })
