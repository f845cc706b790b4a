import type { DeliveryAddress } from '@/app/store'
import type { Amount, Code } from '@/app/values'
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
    /** The replacement fund that is deducted; a mall listing deducts it only if `is_coin` is 1. */
    coin_cost?: Amount
    is_coin?: Code
    /** 1: the merchant delivers. */
    is_send?: Code
  }
  address?: DeliveryAddress
  send_address?: Place
}

export const lineOf = ({ thumb = '', title = '', optiontitle, product_num }: ListingPreview['goods'] = {}) => ({
  thumb,
  title,
  optiontitle,
  total: product_num || 1,
})
