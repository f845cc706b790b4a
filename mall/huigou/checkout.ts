import { defineZone } from '../core/index.ts'

// This zone orders and pays on the main shop's routes.
export default defineZone({
  samples: {
    'huigou/order/confirm': 'goodsid=1074&optionid=0&total=1',
    'huigou/pay/pay': 'id=20031',
    'huigou/pay/success': 'id=20030&type=credit',
  },
})
