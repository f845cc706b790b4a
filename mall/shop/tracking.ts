/*
 * Shows where the packages of an order are: the chosen one in detail, and all of them with the
 * goods that each contains.
 */
import {
  byId,
  defineZone,
  done,
  expressReply,
  forMembers,
  linesInPackage,
  packageIndex,
  refuse,
  requires,
} from '../core/index.ts'
import { ordersOf } from '../core/shop/index.ts'

const routes = forMembers({
  'order.getexpress': requires(['id'], ({ id, bundle }, member) => {
    const order = byId(ordersOf(member), id)
    if (!order) return refuse('订单不存在或已删除')
    const { parcels, lines, address } = order
    const goodsOf = (index: number) => linesInPackage(lines, index, parcels.length)
    const index = packageIndex(bundle)
    // With no parcels yet, `expressReply` gets undefined for the parcel and `bundlelist` is empty.
    // Packages are counted from 1 in `send_type`, but from 0 in `parcels`.
    return done({
      ...expressReply(
        parcels[index],
        { sentAt: order.sendtime, received: order.status === 3, address },
        goodsOf(index),
      ),
      bundlelist: parcels.map((_, n) => ({ order_id: order.id, send_type: n + 1, goods: goodsOf(n) })),
    })
  }),
})

export default defineZone({
  routes,
  samples: { 'order/logistics': ['id=30001', 'id=20028&sendtype=2&bundle=66', 'id=20030'] },
})
