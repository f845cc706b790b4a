import type { DeliveryAddress } from '@/app/store'
import type { Amount, Flag } from '@/app/values'
import type { OrderGoodsLine } from '../shop/orderLine'
import type { GiftSet } from '../shop/types'

/** Lines by the shop that sells them; without a name it is the mall itself. */
export interface CheckoutShopGroup {
  shopname: string
  goods: OrderGoodsLine[]
}

/** Who comes for the goods. The server may know more of this person, which goes back with the order. */
export interface CarrierContact {
  carrier_realname: string
  carrier_mobile: string
  [more: string]: string
}

/** What would be ordered: the reply of `order.create.uni`. */
export interface CheckoutPreview extends CheckoutCosts {
  goods_list: CheckoutShopGroup[]
  goodsprice: Amount
  dispatch_price: Amount
  /** Lists and records in here go back to the server as they came. */
  createInfo: {
    goods: { merchid?: Amount }[]
    merchs: unknown
    goods_dispatch: unknown
    coupon_goods?: unknown
    isverify: Flag
    isvirtual: Flag
    isonlyverifygoods: Flag
    isforceverifystore: Flag
    storeids?: string
  }
  address?: DeliveryAddress
  /** 0: the member types the name, or the mobile, of who comes. */
  sysset?: { set_realname: Amount; set_mobile: Amount }
  carrier?: CarrierContact
  stores?: unknown[]
  giftGood?: { id: Amount; thumb: string; title: string; marketprice: Amount }[]
  gifts?: GiftSet[]
  exchangeOrder?: Flag
  taskgoodsprice?: Flag
  packageid?: Flag
  saleset?: { showenough: Flag; enoughmoney: Amount; enoughdeduct: Amount }
  merch_saleset?: { merch_showenough: Flag; merch_enoughmoney: Amount; merch_enoughdeduct: Amount }
  packageprice?: Amount
  seckill_price?: Amount
  exchangecha?: Amount
  exchangeprice?: Amount
  exchangerealprice?: Amount
  exchangepostage?: Amount
  hasinvoice?: Flag
  invoice_type?: Amount
  invoicename?: string
  invoice_info?: { entity?: Flag; company?: Flag; title?: string; number?: string }
  is_hui_shop_goods?: Flag
  give_red_point_order?: Amount
  give_f_point_order?: Amount
  give_dividend_credit_order?: Amount
  give_green_credit_order?: Amount
}

/** What both the preview and the reply about the fare say of the costs. */
export interface CheckoutCosts {
  realprice: Amount
  /** How much of the balance may be used, and whether also for the fare. */
  deductcredit2?: Amount
  include_dispath?: Flag
  couponcount?: Amount
  discountprice?: Amount
  isdiscountprice?: Amount
}
