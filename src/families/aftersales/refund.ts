import { numberOf, type Amount, type Code, type Id } from '@/app/values'

/** Where a zone's after-sales live. */
export interface AfterSalesZone {
  /** What the five routes begin with, such as `order.refund`. */
  routePrefix: string
  /** The folder of the screens `refund`, `progress` and `express`, such as `fshop/order`. */
  folder: string
}

export const RefundType = { refund: 0, return: 1, exchange: 2 } as const

/** Any other value above 0 means that the merchant has accepted. */
export const RefundStatus = { refused: -1, waiting: 0, toSendBack: 3, sentBack: 4, reshipped: 5 } as const

export interface RefundApplication {
  rtype?: Code
  status?: Code
  reason?: string
  content?: string
  applyprice?: Amount
  /** The proof photos by their file names, and by their URLs. */
  imgs?: string[]
  images?: string[]
  createtime?: string
  /** Why the merchant refused. */
  reply?: string
  message?: string
  refundaddress?: Partial<Record<'name' | 'mobile' | 'province' | 'city' | 'area' | 'address', string>>
  /** The member's parcel: courier code, courier name and number. */
  express?: string
  expresscom?: string
  expresssn?: string
  /** The merchant's parcel. */
  rexpresscom?: string
  rexpresssn?: string
}

export interface Courier {
  name: string
  express: string
}

/** The reply of a zone's `getrefund`. */
export interface RefundState {
  order?: { refundstate?: Code; refundid?: Id; refundprice?: Amount }
  /** The types on offer, as rows or as names by their codes. */
  reasons?: { id: Code; str: string }[] | Record<string, string>
  refund?: RefundApplication
  express_list?: Courier[]
}

export const fixedReasons = ['不想要了', '卖家缺货', '拍错了/订单信息错误', '其它']

/** The types on offer, by rising code. */
export function offeredTypes({ reasons = [] }: RefundState) {
  return Object.entries<string | { id: Code; str: string }>(reasons)
    .map(([key, type]) =>
      typeof type === 'string' ? { id: numberOf(key), name: type } : { id: numberOf(type.id), name: type.str },
    )
    .sort((a, b) => a.id - b.id)
}

/** The word that begins the labels of a type: 退款原因, 换货说明. */
export const typeWord = (rtype: number) => ['退款', '退货', '换货'][rtype] ?? '售后'
