import {
  amount,
  defineZone,
  done,
  expressDetail,
  forMembers,
  forPayers,
  move,
  now,
  nowMs,
  page,
  parcelFor,
  refuse,
  requires,
  toSeconds,
  type Fields,
  type Member,
} from '../core/index.ts'
import { goodsById } from '../core/shop/index.ts'
import { giftFields, groupOrders, rewardFor, Stage, takePrize, type GroupOrder } from './orders.ts'

const stageNames: Record<number, string> = {
  0: '等待开团',
  1: '成团失败',
  2: '拼购失败',
  3: '待发货',
  7: '待收货',
  8: '已完成',
}

/** For the client -1 is an order to be paid, where the order book has 0. */
function statusOf({ status, stage }: GroupOrder) {
  if (status > 0) return { status: stage, status_name: stageNames[stage] }
  return status ? { status: -2, status_name: '已取消' } : { status: -1, status_name: '待付款' }
}

const goodsOf = ({ goods: { thumbs, title, subtitle } }: GroupOrder) => ({ thumb: thumbs[0], title, subtitle })
const parcelOf = (order: GroupOrder) => (order.delivery_time ? parcelFor(order.id) : undefined)

function orderRow(order: GroupOrder) {
  const { goods: _goods, prize: _prize, kind, num, price, ...row } = order
  return {
    ...row,
    ...goodsOf(order),
    ...statusOf(order),
    ...(kind === 'contribution' && giftFields(price)),
    order_type: kind === 'group' && num === 1 ? 0 : 1,
    single_num: num,
    price: amount(price),
    pay_str: order.pay_str ?? `￥${amount(price)}`,
    goods_pay_str: kind === 'exchange' ? order.pay_str : '',
    express_name: parcelOf(order)?.expresscom,
    express_sn: parcelOf(order)?.expresssn,
  }
}

function participationRow(order: GroupOrder) {
  const hasWon = order.stage >= Stage.toShip
  return {
    ...goodsOf(order),
    status: hasWon ? 3 : order.stage,
    status_name: hasWon ? '拼购成功' : stageNames[order.stage],
    back_str: order.pay_str,
    pay_price: amount(order.price),
    pay_type_name: order.pay_type_name,
    loss_quota_credit: amount(order.num * 100),
    loss_give_credit2: order.stage === Stage.lost ? `${amount(rewardFor(order))}元` : '',
    win_give_e_credit: amount(hasWon ? rewardFor(order) : 0),
    send_win_give_type: 2,
    create_time: order.create_time,
    compute_time: order.compute_time,
  }
}

const prizeRow = (order: GroupOrder) => ({
  ...goodsOf(order),
  id: order.id,
  order_sn: order.order_sn,
  show_num: order.num,
  pay_str: order.pay_str,
  status: order.prize!.take_time ? 1 : 0,
  seconds: Math.max(0, toSeconds(order.prize!.due - nowMs()) + 1),
  bonus_str: order.kind === 'group' ? `拼中奖励${amount(rewardFor(order))}消费积分` : '',
  take_time: order.prize!.take_time,
})

/** A list route whose `status` field, unless empty, picks the rows. */
const listRoute = (rows: (orders: GroupOrder[]) => { status: number }[]) =>
  requires(['page'], (fields: Fields, member: Member) => {
    const found = rows(groupOrders.of(member)).filter(
      ({ status }) => !fields.status || status === Number(fields.status),
    )
    return done(page(found, fields, 10))
  })

/** What each pick-up channel gives, as a share of the price. */
const channels = [
  { type: 1, channel_name: '提货并领取购物券', credit: 'coupon', name: '购物券', share: 0.2 },
  { type: 2, channel_name: '提货并领取拼购贡献值', credit: 'pg_contribution', name: '拼购贡献值', share: 0.3 },
  { type: 3, channel_name: '直接提货', credit: '', name: '', share: 0 },
]

const whyNoPickup = ({ prize }: GroupOrder) => (!prize ? '该订单不可提货' : prize.take_time && '该订单已提货')

const pieces = [
  [1056, 3, 10],
  [1066, 7, 8],
  [1009, 1, 5],
].map(([id, pieced_num, target_num]) => {
  const { thumbs, title, minprice } = goodsById(id!)!
  return { thumb: thumbs[0], title, full_price: `￥${minprice}`, pieced_num, target_num, unit: '份' }
})

const routes = forMembers({
  'groupbuy.order.order_list': listRoute((orders) => orders.map(orderRow)),
  'groupbuy.order.take_order_list': listRoute((orders) =>
    orders.filter(({ kind }) => kind === 'group').map(participationRow),
  ),
  'groupbuy.order.bonus_order_list': listRoute((orders) => orders.filter(({ prize }) => prize).map(prizeRow)),
  'groupbuy.piece_log': requires(['page'], (fields, member: Member) =>
    done(page(member.hasHistory ? pieces : [], fields)),
  ),

  'groupbuy.order.order_detail': groupOrders.any((order) => done({ detail: orderRow(order) }), 'order_id'),

  'groupbuy.order.cancel': groupOrders.unpaid((order) => {
    order.status = -1
    return done()
  }),

  'groupbuy.order.order_finish': groupOrders.paid((order) => {
    if (order.stage !== Stage.shipped) return refuse('该订单不能确认收货')
    Object.assign(order, { stage: Stage.completed, finish_time: now() })
    return done()
  }, 'order_id'),

  'groupbuy.order.order_express': groupOrders.paid((order) => {
    const shipping = { sentAt: order.delivery_time, received: order.stage === Stage.completed, address: order.address }
    return done({ detail: { ...goodsOf(order), buy_num: order.num, ...expressDetail(parcelOf(order), shipping) } })
  }, 'order_id'),

  'groupbuy.order.take_info': groupOrders.paid((order) => {
    const reason = whyNoPickup(order)
    if (reason) return refuse(reason)
    return done({
      order: { order_sn: order.order_sn, pay_str: order.pay_str },
      channel_info: channels.map(({ type, channel_name, name, share }) => ({
        type,
        channel_name,
        str: share ? `${amount(Math.round(order.price * share))}${name}` : '',
      })),
    })
  }),
})

const pickUp = groupOrders.paid((order, member, fields) => {
  const channel = channels.find(({ type }) => type === Number(fields.type))
  const reason = channel ? whyNoPickup(order) : '提货通道不存在'
  if (reason) return refuse(reason)
  takePrize(order)
  if (channel!.share) move(member, channel!.credit, Math.round(order.price * channel!.share), '中奖库提货赠送')
  return done()
})

export default defineZone({
  routes: { ...routes, ...forPayers({ 'groupbuy.order.take_submit': requires(['id', 'type'], pickUp) }, 'pay_pass') },
  menu: { 拼购: { 参与详情: 'pingou/team/detail' } },
  samples: {
    'pingou/order/detail': ['id=60004', 'id=60005', 'id=60010'],
    'pingou/order/logistics': 'id=60004',
    'pingou/prizeku/tihuo': 'id=60007',
  },
})
