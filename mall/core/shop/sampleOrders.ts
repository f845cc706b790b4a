/*
 * Turns short descriptions of past orders into full ones, priced by `costOf` and listed by
 * `newOrder` like real purchases, with times counted back from today. Payment is written straight
 * into the fields, so no balance or asset moves.
 */
import { daysAgo } from '../clock.ts'
import type { Member } from '../members.ts'
import { parcelFor } from '../tracking.ts'
import { goods } from './catalogue.ts'
import { specialOf } from './offers.ts'
import { newOrder, type Order } from './orders.ts'
import { costOf } from './pricing.ts'
import { stores } from './stores.ts'

export interface SampleOrder extends Partial<Order> {
  /** How long ago it was made. */
  days: number
  /** How many of each, by the first words of its title. */
  goods: Record<string, number>
  region_type?: string
}

/** Puts past orders on the list of a member who has a history. */
export function addSampleOrders(member: Member, samples: SampleOrder[]) {
  if (!member.hasHistory) return
  for (const { days, goods: names, region_type, ...more } of samples) {
    const wanted = Object.entries(names).map(([name, total]) => {
      // The title prefix must match some goods, and the first match wins; the option is the first
      // in stock, or 0 if there is none.
      const { id, options } = goods.find(({ title }) => title.startsWith(name))!
      return { goodsid: id, optionid: options.find(({ stock }) => stock)?.id ?? 0, total, region_type }
    })
    const { merchid, ...first } = goods.find(({ id }) => id === wanted[0]!.goodsid)!
    const inStore = !!specialOf({ merchid, ...first }).store
    const [address] = member.addresses
    // Shifts each order by 0 to 8 hours so that times vary yet stay repeatable: 4 days give 20 % 9
    // = 2 hours more.
    const since = days + ((days * 5) % 9) / 24
    // The sample's own fields are spread after the derived ones and so override them.
    newOrder(member, wanted, costOf(wanted, member, { address, inZone: more.hui_shop_type !== undefined }), {
      merchid,
      isverify: inStore ? 1 : 0,
      ...(inStore
        ? {
            store: stores.find((store) => store.merchid === merchid),
            carrier: { carrier_realname: member.realname, carrier_mobile: member.mobile },
          }
        : { address }),
      createtime: daysAgo(since),
      ...(more.status! > 0 && { paytype: 1, paytime: daysAgo(since) }),
      ...(more.status! > 1 && { sendtime: daysAgo(since - 0.8), parcels: [parcelFor(Math.round(days))] }),
      ...(more.status! > 2 && { finishtime: daysAgo(since - 3.1) }),
      ...more,
      refund: more.refund && { ...more.refund, createtime: daysAgo(since / 4) },
    })
  }
}
