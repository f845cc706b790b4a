import { reactive } from 'vue'
import { tabbars } from './tabbars'
import type { Amount } from './values'

/** One address of the member's book. */
export interface DeliveryAddress {
  id: number
  realname: string
  mobile: string
  province: string
  city: string
  area: string
  /** Where the server has it, it stands in place of the address. */
  street: string
  address: string
  isdefault?: Amount
}

const noPlace = { id: 0, realname: '', mobile: '', province: '', city: '', area: '', address: '', cur: 0 }
export const noAddress = { ...noPlace, street: '' }

/** What screens share while the application runs; none of it is persisted. */
export const store = reactive({
  ...tabbars,

  /** The address chosen for the order that is being confirmed, and its place in the chooser; `id` 0 is none. */
  selectAddress: { ...noAddress },
  selectVerifyStore: { ...noPlace, storename: '' },
  share_info: { title: '', desc: '', link: '', imgUrl: '' },

  /** Takes these fields of an address, and no others. */
  changeAddress({
    id = 0,
    realname = '',
    mobile = '',
    province = '',
    city = '',
    area = '',
    address = '',
    street = '',
    cur = 0,
  }: Partial<typeof noAddress>) {
    store.selectAddress = { id, realname, mobile, province, city, area, address, street, cur }
  },
  setWxShare({ title = '', desc = '', link = '', imgUrl = '' }) {
    store.share_info = { title, desc, link, imgUrl }
  },
})
