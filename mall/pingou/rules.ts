/*
 * Serves the group buying rules as fixed texts, each a heading with its paragraph.
 */
import { defineZone, rulesRoute } from '../core/index.ts'

export default defineZone({
  routes: rulesRoute('groupbuy', '拼购规则', [
    ['参与', '每日分场次开售。场次开售期间选择商品并支付，即可参与拼购。'],
    ['开奖', '人数凑满后成团开奖；场次结束时仍未成团的，款项原路退回。'],
    ['拼中', '拼中的商品存入中奖库，可随时申请提货。'],
    ['未拼中', '未拼中的会员全额退款，并可在拼购首页领取奖励。'],
  ]),
})
