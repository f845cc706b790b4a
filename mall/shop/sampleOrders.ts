/*
 * Gives a member a past of sample orders, so that the order pages have something to show in each
 * state. The list starts with 24 regular purchases, 15 days apart from 400 to 55 days ago, and
 * goes on with single orders that each show a special case. Entries without an id are numbered by
 * their place, and samples elsewhere name those numbers, so a new entry belongs after them and not
 * in between.
 */
import { defineZone, sampleRefund } from '../core/index.ts'
import { addSampleOrders, type SampleOrder } from '../core/shop/index.ts'

/**
 * The regular purchases take these two in turn. The running shoes order gets both, which makes it
 * the example of an order sent in two packages.
 */
const parcels = [
  { expresscom: '顺丰速运', expresssn: 'SF1560203847712' },
  { expresscom: '中通快递', expresssn: '75860021934410' },
]
/**
 * Belongs to the headphones order, which stays at status 3 although its refund was turned down.
 */
const refused = sampleRefund({ rtype: 1, status: -1, applyprice: '199.00', reply: '商品已拆封使用，影响二次销售' })

/** What comes back month by month. */
const staples = ['五常稻花香大米', '林间散养土鸡蛋', '高钙纯牛奶', '洛川红富士苹果', '氨基酸洗发水', '古田鲜香菇']

/** Orders in every state, and more than one page of them. */
const bought: SampleOrder[] = [
  ...Array.from({ length: 24 }, (_, n): SampleOrder => ({
    days: 400 - n * 15,
    goods: { [staples[n % staples.length]!]: 1 + (n % 2) },
    status: 3,
    parcels: [parcels[n % 2]!],
  })),
  {
    days: 30,
    status: 3,
    goods: { 头戴式主动降噪蓝牙耳机: 1 },
    parcels: [parcels[0]!],
    refund: refused,
    invoicename: '[电子] 林晓禾 （个人）',
  },
  { days: 23, status: 3, goods: { 纯羊毛围巾: 1 }, region_type: '2', paytype: 111, pay_e_credit: '11.25' },
  { days: 16, status: -1, goods: { 铝框拉杆箱: 1 }, remarkclose: '超时未支付，系统自动关闭' },
  { days: 5, status: 2, goods: { 轻弹缓震跑步鞋: 1, 精梳棉中筒袜: 2 }, parcels, remark: '请在工作日送货' },
  { days: 2, status: 1, goods: { 阳澄湖大闸蟹礼券: 1 } },
  {
    days: 1,
    status: 1,
    goods: { 麦饭石不粘平底锅: 1, 鸡翅木筷子: 2 },
    refund: sampleRefund({ status: 0, applyprice: '59.00', reason: '拍错了/订单信息错误' }),
  },
  { days: 0, status: 0, goods: { 丹东红颜草莓: 1, 海南金钻凤梨: 2 } },
  { id: 30_001, days: 2.5, status: 2, goods: { 纯羊毛围巾: 1 } },
  {
    id: 30_002,
    days: 8,
    status: 2,
    goods: { 铝框拉杆箱: 1 },
    refund: sampleRefund({ rtype: 1, status: 3, applyprice: '99.00', reason: '其它', content: '箱体有划痕' }),
  },
  {
    id: 30_003,
    days: 12,
    status: 2,
    goods: { 麦饭石不粘平底锅: 1 },
    refund: sampleRefund({ rtype: 2, status: 5, applyprice: '0.00', reason: '其它', content: '手柄松动' }),
  },
]

/**
 * The same `bought` list serves each member this runs for, so code that changes an entry in place
 * would change it for later members too.
 */
export default defineZone({ history: [{ of: ['orders'], create: (member) => addSampleOrders(member, bought) }] })
