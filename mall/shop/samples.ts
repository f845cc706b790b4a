import { defineZone } from '../core/index.ts'

// The ids are those of `sampleOrders.ts`: 20025 to 20031 are one order of each kind.
export default defineZone({
  samples: {
    'address/edit': ['', 'id=300'],
    'coupon/search': 'id=4',
    'order/confirm': ['cart=1', 'goodsid=1016&optionid=0&total=2'],
    'order/detail': ['id=20025', 'id=20027', 'id=20028', 'id=20029', 'id=20031'],
    'others/index/goods': 'id=1&title=新鲜水果',
    'pay/pay': 'id=20031',
    'pay/success': 'id=20030&type=credit',
    'verify/store/select': 'ids=10,11,12,13,14&merchid=1',
  },
})
