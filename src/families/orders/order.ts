import type { QuestionLines } from '@/app/page'
import type { Amount, Code, Id } from '@/app/values'
import type { OrderAction } from './actions'

/** A goods line as an order screen shows it. The zone writes the texts; whatever is missing is left out. */
export interface LineView {
  thumb?: string
  title?: string
  subtitle?: string
  optiontitle?: string
  /** Words before the title, such as 赠品. */
  tags?: (string | false | undefined)[]
  total?: Amount
  /** What stands before the quantity; "×" if not given. */
  times?: string
  /** With its sign or unit: "￥12.00", "3.00E仓单". */
  price?: string
  /** The price is that of all pieces. */
  whole?: boolean
  /** Lines in the zone's colour, such as what the purchase gives. */
  notes?: (string | false | undefined)[]
  /** The screen that a tap opens. */
  link?: string
  /** The screen that a tap on the picture opens, in place of the order. */
  pictureLink?: string
}

/** Names an order in a question by its goods: "龙虾", or "龙虾 等2种". */
export function questionLines(goods: { title?: string }[]): QuestionLines {
  const title = goods.find((line) => line.title)?.title
  return { 商品: !!title && title + (goods.length > 1 ? ` 等${goods.length}种` : '') }
}

/** An order as a list shows it. */
export interface CardView {
  /** With its label: "订单编号：LH1". */
  number: string
  status?: string
  /** Nothing more will happen to the order, so its status is grey. */
  ended?: boolean
  tag?: string
  lines: LineView[]
  paid?: [label: string, amount: string]
  actions: OrderAction[]
  /** The order's own screen. */
  link: string
}

/** The address that an order was sent to. */
export interface ShippingAddress extends Partial<
  Record<'realname' | 'mobile' | 'province' | 'city' | 'area' | 'address', string>
> {
  id?: Id
  isdefault?: Code
}
