import type { DeliveryAddress } from '@/app/store'
import { isFilled, numberOf, type Amount, type Code, type Flag, type Id } from '@/app/values'
import type { OrderGoodsLine } from '../shop/orderLine'
import type { GiftSet } from '../shop/types'

/** Lines by the shop that sells them; without a name it is the mall itself. */
export interface CheckoutShopGroup {
  shopname: string
  goods?: OrderGoodsLine[]
}

/** Who comes for the goods. The server may know more of this person, which goes back with the order. */
export interface CarrierContact {
  carrier_realname: string
  carrier_mobile: string
}

/** What would be ordered: the reply of `order.create.uni`. */
export interface CheckoutPreview extends CheckoutCosts {
  goods_list?: CheckoutShopGroup[]
  goodsprice: Amount
  dispatch_price: Amount
  createInfo?: {
    goods?: { merchid?: Id }[]
    isverify?: Flag
    isvirtual?: Flag
    isonlyverifygoods?: Flag
    isforceverifystore?: Flag
    storeids?: string
  }
  address?: DeliveryAddress
  /** 0: the member types the name, or the mobile, of who comes. */
  sysset?: { set_realname?: Code; set_mobile?: Code }
  carrier?: CarrierContact
  stores?: unknown[]
  giftGood?: { id: Id; thumb: string; title: string; marketprice: Amount }[]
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
  invoice_type?: Code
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

/** The reply of `order.create.caculate`: what changes with the address. */
export interface FareReply extends CheckoutCosts {
  price?: Amount
  seckillprice?: Amount
  buyagain?: Amount
}

/** What the buyer has to provide: an address for goods that are shipped, a store and a contact for the others. */
export function needsOf({ createInfo = {}, sysset, stores = [] }: Partial<CheckoutPreview> = {}) {
  const { isverify, isvirtual, isonlyverifygoods, isforceverifystore } = createInfo
  const needsContact = isFilled(isverify) || isFilled(isvirtual)
  return {
    address: !needsContact && !isFilled(isonlyverifygoods),
    store: isFilled(isverify) && isFilled(isforceverifystore),
    realname: needsContact && !numberOf(sysset?.set_realname),
    mobile: needsContact && !numberOf(sysset?.set_mobile),
    /** How many stores there are to look at, where none has to be chosen. */
    stores: isFilled(isforceverifystore) ? 0 : stores.length,
  }
}
