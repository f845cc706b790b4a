import { daysAgo, defineZone, type Member } from '../core/index.ts'
import { costOf, goods, newOrder, specialOf, stores, type Order } from '../core/shop/index.ts'

interface Bought extends Partial<Order> {
  days: number
  /** How many of each, by the first words of its title. */
  goods: Record<string, number>
  region_type?: string
}

const parcels = [
  { expresscom: '顺丰速运', expresssn: 'SF1560203847712' },
  { expresscom: '中通快递', expresssn: '75860021934410' },
]
const refused = { status: -1, reply: '商品已拆封使用，影响二次销售' }

/** What comes back month by month. */
const staples = ['五常稻花香大米', '林间散养土鸡蛋', '高钙纯牛奶', '洛川红富士苹果', '氨基酸洗发水', '古田鲜香菇']

const bought: Bought[] = [
  ...Array.from({ length: 24 }, (_, n): Bought => ({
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
  { days: 1, status: 1, goods: { 麦饭石不粘平底锅: 1, 鸡翅木筷子: 2 }, refund: { status: 0, reply: '' } },
  { days: 0, status: 0, goods: { 丹东红颜草莓: 1, 海南金钻凤梨: 2 } },
]

/** Gives a member orders in every state, and more than one page of them. */
function createOrders(member: Member) {
  if (!member.hasHistory) return
  for (const { days, goods: names, region_type, ...more } of bought) {
    const wanted = Object.entries(names).map(([name, total]) => {
      const { id, options } = goods.find(({ title }) => title.startsWith(name))!
      return { goodsid: id, optionid: options.find(({ stock }) => stock)?.id ?? 0, total, region_type }
    })
    const { merchid, ...first } = goods.find(({ id }) => id === wanted[0]!.goodsid)!
    const inStore = !!specialOf({ merchid, ...first }).store
    const [address] = member.addresses
    const since = days + ((days * 5) % 9) / 24
    newOrder(member, wanted, costOf(wanted, member, { address }), {
      merchid,
      isverify: inStore ? 1 : 0,
      ...(inStore
        ? {
            store: stores.find((store) => store.merchid === merchid),
            carrier: { carrier_realname: member.realname, carrier_mobile: member.mobile },
          }
        : { address }),
      createtime: daysAgo(since),
      ...(more.status! > 0 && { paytype: 1, paytime: daysAgo(since) }),
      ...(more.status! > 1 && { sendtime: daysAgo(since - 0.8) }),
      ...(more.status! > 2 && { finishtime: daysAgo(since - 3.1) }),
      ...more,
    })
  }
}

export default defineZone({ history: [{ of: ['orders'], create: createOrders }] })
