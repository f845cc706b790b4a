/*
 * Serves the group buying rules as fixed pairs of heading and text.
 */
import { defineZone, rulesRoute } from '../core/index.ts'

export default defineZone({
  routes: rulesRoute('gather', '团购规则', [
    ['参团', '在场次开售期间使用T仓单参团，每次参团需消耗燃料；部分场次须先预约。'],
    ['结算', '场次达到标的即为成功，本金与收益在结算后返还；未达标的场次按规则退回。'],
    ['红包', '场次结算后开放红包池，抢到的积分存入团购收益。'],
    ['保险', '参团前可为场次投保，场次熔断时由保险赔付。'],
  ]),
})
