/*
 * Gives members sample orders in different states for the screens of this shop. They go into the
 * common order history, set apart by `hui_shop_type`.
 */
import { defineZone, parcelFor, sampleRefund } from '../core/index.ts'
import { addSampleOrders, type SampleOrder } from '../core/shop/index.ts'

/**
 * The ids are repeated in the menu and samples below and must change with them: 39003 has the
 * three parcels, 39002 the refund.
 */
const orders: SampleOrder[] = [
  { id: 39_001, days: 19, status: 3, goods: { 护眼台灯: 1 } },
  {
    id: 39_002,
    days: 7,
    status: 2,
    goods: { 玻尿酸保湿精华乳: 1 },
    refund: sampleRefund({ rtype: 1, status: 3, applyprice: '39.00', reason: '拍错了/订单信息错误' }),
  },
  {
    id: 39_003,
    days: 4,
    status: 2,
    goods: { 护眼台灯: 2, 玻尿酸保湿精华乳: 1, 氨基酸洗发水: 2 },
    parcels: [1, 2, 3].map(parcelFor),
    remark: '放在小区快递柜即可',
  },
  { id: 39_004, days: 1.5, status: 1, goods: { 玻尿酸保湿精华乳: 2 } },
  { id: 39_005, days: 0.2, status: 0, goods: { 护眼台灯: 1 } },
]

export default defineZone({
  history: [
    {
      of: ['orders'],
      // The mark goes on a copy, so the table stays unmarked. The copy is shallow: goods, parcels
      // and refund are still the table's own objects.
      create: (member) =>
        addSampleOrders(
          member,
          orders.map((order) => ({ ...order, hui_shop_type: 1 })),
        ),
    },
  ],
  // No screen leads to the zone's own package list and after-sales.
  menu: { dezo: { 包裹列表: 'huigou/order/bundle?id=39003', 售后进度: 'huigou/order/progress?id=39002' } },
  samples: {
    'huigou/order/detail': ['id=39003', 'id=39005'],
    'huigou/order/bundle': { query: 'id=39003', blank: 'withoutLists' },
    'huigou/order/logistics': 'id=39003&sendtype=3&bundle=67',
    'huigou/order/refund': 'id=39003',
    'huigou/order/progress': 'id=39002',
    'huigou/order/express': 'id=39002',
  },
})
