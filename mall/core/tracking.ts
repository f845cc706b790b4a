import { formatSeconds, HOUR, nowMs, parseTime } from './clock.ts'

export const couriers = [
  { name: '顺丰速运', express: 'shunfeng', prefix: 'SF15602' },
  { name: '中通快递', express: 'zhongtong', prefix: '758600' },
  { name: '圆通速递', express: 'yuantong', prefix: 'YT74810' },
  { name: '韵达快递', express: 'yunda', prefix: '43190' },
  { name: '邮政快递包裹', express: 'youzhengguonei', prefix: '98527' },
]

/** A courier and a tracking number, always the same for one seed, such as an order's id. */
export function parcelFor(seed: number) {
  const { name, prefix } = couriers[seed % couriers.length]!
  return { expresscom: name, expresssn: prefix + String((seed * 7_919_003) % 1e8).padStart(8, '0') }
}

export interface Shipping {
  /** When the parcel left; nothing while it is being packed. */
  sentAt?: string
  /** The member has confirmed its receipt. */
  received?: boolean
  address?: { city: string; area: string }
}

/** A parcel's state and the steps that it has taken by now, the newest first. */
export function trackingOf({ sentAt, received, address }: Shipping) {
  if (!sentAt) return { status: '备货中', steps: { errno: -1, message: '暂无物流信息' } }
  const { city = '杭州市', area = '西湖区' } = address ?? {}
  const way: [hours: number, status: string, step: string][] = [
    [0, '已发货', '商家已发货，等待快递员揽收'],
    [2.4, '已揽收', '【嘉兴市】快递员已揽收，正在送往嘉兴分拨中心'],
    [9.7, '运输中', `【嘉兴市】快件已离开嘉兴分拨中心，发往${city}转运中心`],
    [31.2, '运输中', `【${city}】快件已到达${city}转运中心`],
    [46.6, '派送中', `【${city}】${area}营业点的快递员正在为您派送，请保持电话畅通`],
  ]
  if (received) way.push([50.1, '已签收', `【${city}】快件已签收，感谢您的使用`])
  const start = parseTime(sentAt)
  const taken = way.filter(([hours]) => received || start + hours * HOUR <= nowMs()).toReversed()
  return {
    status: taken[0]?.[1] ?? '已发货',
    steps: taken.map(([hours, , step]) => ({ step, time: formatSeconds(Math.min(start + hours * HOUR, nowMs())) })),
  }
}

type Parcel = ReturnType<typeof parcelFor>

/** A tracking reply in the main mall's layout. */
export function expressReply(parcel: Parcel | undefined, shipping: Shipping, goods: object) {
  const { status, steps } = trackingOf(shipping)
  return { status, order: parcel, goods, expresslist: steps }
}

/** The tracking fields of a `detail` in the zones' layout. */
export function expressDetail(parcel: Parcel | undefined, shipping: Shipping) {
  const { status, steps } = trackingOf(shipping)
  return {
    express_name: parcel?.expresscom,
    express_sn: parcel?.expresssn,
    express_status: status,
    express_list: steps,
  }
}

/** The index of the package that a request's `bundle` names: 65 is the first. */
export const packageIndex = (bundle?: string) => (bundle ? Number(bundle) - 65 : 0)

/** The lines that lie in one of an order's packages: they are dealt out in turn. */
export const linesInPackage = <Line>(lines: Line[], index: number, packages: number) =>
  lines.filter((_, n) => n % Math.max(packages, 1) === index)
