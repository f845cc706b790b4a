/*
 * Supplies the fixed rule texts, as pairs of heading and body, to `rulesRoute`.
 */
import { defineZone, rulesRoute } from '../core/index.ts'

export default defineZone({
  routes: rulesRoute('ryb', '品宣规则', [
    ['预约与抢购', '请在预约时间内预约场次，抢购时间开始后即可选购商品。'],
    ['挂售', '购得的商品可在之后的场次挂售；挂售需消耗挂售额度与品宣手续费。'],
    ['交收', '不再挂售的商品转入交收库，可兑换、转赠或提货。'],
    ['额度', '挂售额度每日限时预约，结算后到账。'],
  ]),
})
