import { defineZone } from '../core/index.ts'

// This zone orders and pays on the main shop's routes.
export default defineZone({
  samples: {
    'egtequ/order/confirm': 'goodsid=1016&optionid=0&total=1',
    'egtequ/pay/pay': 'id=20031',
    'egtequ/pay/success': 'id=20030&type=credit',
  },
})
