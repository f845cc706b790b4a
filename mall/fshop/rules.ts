/*
 * Serves the F shop's rules as titled sections, through the route that `rulesRoute` builds.
 */
import { defineZone, rulesRoute } from '../core/index.ts'

export default defineZone({
  routes: rulesRoute('f_shop', 'F商城规则', [
    ['购物得积分', '购买标有“配送F积分”的商品，确认收货后按页面所示比例获得F积分。'],
    ['兑换F仓单', 'F积分可按当日价位直接兑换F仓单，也可排队等候兑换；兑换成功后赠送分红值。'],
    ['提货与清仓', 'F仓单可在交收库中提货，提货订单均为到付；符合条件的持仓可申请清仓。'],
    ['售后', '订单退款后，已赠送的积分将一并收回。'],
  ]),
})
