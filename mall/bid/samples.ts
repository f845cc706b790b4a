/*
 * Describes how the bid pages appear in navigation and menu, and with which parameters the sample
 * pages open. It is plain data, but its ids have to match the lots, holdings and orders that other
 * modules make.
 */
import { defineZone } from '../core/index.ts'

/**
 * Lot ids are the place times 1000 plus a count, so 1001 is the first lot of session 1 and 21001
 * the first of the special area.
 */
export default defineZone({
  nav: [{ title: '摘挂', icon: 'amphora', link: 'bid/bid' }],
  menu: {
    摘挂: {
      我的摘挂: 'bid/bid',
      新人专享: 'bid/new',
      置换金: 'bid/exchange/exchange',
      奖励金: 'bid/reward/reward',
      特选区: 'bid/mall/special',
      商城寄售: 'bid/mall/mall',
      上架商城: 'bid/mall/confirm?id=90012',
      订单质押: 'bid/pledge/apply?id=90014',
      申请交割: 'bid/delivery?id=90014',
      预购记录: 'bid/reserve/records',
      获取摘挂资格: 'bid/common_goods',
    },
  },
  samples: {
    'bid/list': {
      query: 'id=1&show_acquiring=1',
      storage: { bid_goods_link: 'auction.get_session_goods', user_id: 3 },
    },
    'bid/acquiring': 'id=1',
    'bid/goods': ['id=1001&sessionid=1', 'id=21001&special=2'],
    'bid/confirm': 'id=1001&sessionid=1&type=0',
    'bid/pay': { query: 'id=590001', member: '13800000211' },
    'bid/success': 'id=90015&logid=590015',
    'bid/sell': 'id=90015',
    'bid/resale': 'id=90015',
    'bid/pick': ['id=90015', 'id=90003'],
    'bid/split/apply': 'id=90013',
    'bid/pledge/apply': 'id=90014',
    'bid/delivery': ['id=90014', 'id=90010'],
    'bid/mall/confirm': 'id=90012',
    'bid/detail': ['id=91003', 'id=91002'],
    'bid/logistics': 'id=91003',
    'bid/reserve/apply': 'id=2',
  },
})
