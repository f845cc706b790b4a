import type { DeliveryAddress } from '@/app/store'
import type { Amount, Code, Flag } from '@/app/values'
import { above0 } from '@/families/records/lines'
import type { Place } from './places'

/** The reply of `auction.check_order`. */
export interface ListingPreview {
  goods?: {
    title?: string
    thumb?: string
    optiontitle?: string
    product_num?: Amount
    now_price?: Amount
    /** The receipts that are due. */
    credit_cost?: Amount
    /** The replacement fund that is deducted; a mall listing deducts it only with `is_coin`. */
    coin_cost?: Amount
    is_coin?: Flag
    /** 1: the merchant delivers. */
    is_send?: Code
  }
  address?: DeliveryAddress
  send_address?: Place
}

/** What an order takes besides money: the replacement fund that lowers its price, and receipts. */
export const assetLines = ({ coin_cost, credit_cost }: NonNullable<ListingPreview['goods']>) => ({
  置换金抵扣: !!above0(coin_cost) && `-￥${coin_cost}`,
  需付仓单: above0(credit_cost),
})

export const lineOf = ({ thumb = '', title = '', optiontitle, product_num }: ListingPreview['goods'] = {}) => ({
  thumb,
  title,
  optiontitle,
  total: product_num || 1,
})
