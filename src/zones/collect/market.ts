import { reactive, ref, shallowRef, type Ref } from 'vue'
import { handoverKey } from '@/app/handover'
import { usePage } from '@/app/page'
import { toast } from '@/app/toast'
import { figure, type Amount, type Code, type Flag, type Id } from '@/app/values'
import { isUnchanged } from '@/families/seen'
import { useFreshScreen } from '@/families/useFreshScreen'
import { onShow, useTimeout } from '@/runtime/screen'

export const FuelListingStatus = { revoked: 0, open: 1, completed: 2 }

/** Fuel that a member offers. It is always bought whole. */
export interface FuelListing {
  id: Id
  deal_sn?: string
  status?: Code
  create_time?: string
  is_self?: Flag
  user_id?: Id
  user_avatar?: string
  user_nickname?: string
  num?: Amount
  /** The market's price, the listing's price, and what the buyer pays. */
  fuel_price?: Amount
  sale_price?: Amount
  deal_price?: Amount
}

/** The market's figures for a quantity. */
export interface FuelSaleQuote {
  fuel_price?: Amount
  credit2?: Amount
  fuel?: Amount
  /** The quantity ranges by which listings are filtered. */
  fuel_select_limit?: { min?: Amount; max?: Amount }[]
  sale_price?: Amount
  fuel_fee_price?: Amount
  /** What the seller receives. */
  get_price?: Amount
  fuel_sale_num_min?: Amount
  fuel_sale_num_max?: Amount
  /** How many listings a member may have, and how many more this one may make. */
  fuel_sale_order_limit?: Amount
  left_fuel_sale_order_limit?: Amount
}

/** The listing that the member is about to buy. */
export const TradeBuyInfo = handoverKey<FuelListing>('TradeBuyInfo')

export const listingFigures = ({ num, sale_price }: FuelListing) => ({
  '挂卖数量：': num,
  '挂卖价格：': `￥${figure(sale_price)}`,
})

/**
 * Takes back a listing after a question and the password. Bind `pwd_show` and `send` to the password popup, in which
 * `summary` stands.
 */
export function useRevoke(listings: Readonly<Ref<FuelListing[]>>, reload: () => unknown) {
  const { confirm, submit, submit_flag } = usePage()
  const reloadIfStale = useFreshScreen(reload)
  const later = useTimeout()
  const pwd_show = ref(false)
  const summary = shallowRef({ amount: '', rows: {} })
  let fuel_deal_id: Id

  async function start(listing: FuelListing) {
    if (await reloadIfStale(() => isUnchanged(listing, listings.value))) return
    fuel_deal_id = listing.id
    summary.value = {
      amount: `${listing.num ?? ''}个燃料`,
      rows: { '挂卖价格：': `￥${figure(listing.sale_price)}` },
    }
    pwd_show.value = await confirm('确认撤销卖出当前选中挂卖？', listingFigures(listing))
  }

  async function send(password: string) {
    const fields = { fuel_deal_id, password }
    const result = await submit('gather.fuel.fuel_deal_annul', fields, { onNetworkError: reload })
    pwd_show.value = false
    if (!result) return
    toast('恭喜您，撤销卖出成功', 'success')
    later(600, reload)
  }
  // That reload is skipped while another screen is on top.
  onShow(() => submit_flag.value && reload())

  return reactive({ pwd_show, summary, start, send })
}
