import { computed, onScopeDispose, ref, shallowRef, type Ref } from 'vue'
import { Routers } from '@/app/helpers'
import { store, type DeliveryAddress } from '@/app/store'
import { onShow, onVisit } from '@/runtime/screen'

/** Where an address is, in one line. */
export const addressText = ({ province, city, area, street, address }: DeliveryAddress) =>
  [province, city, area, street || address].filter(Boolean).join(' ')

type Place = Partial<Record<'province' | 'city' | 'area' | 'address', string>>

/** Province, city, area and address as they are, in one line. */
export const spacedAddress = ({ province, city, area, address }: Place = {}) =>
  [province, city, area, address].filter(Boolean).join(' ')

/** The same without blanks. */
export const joinedAddress = ({ province, city, area, address }: Place = {}) => [province, city, area, address].join('')

interface AddressOptions {
  /** The next order begins with the choice made here. */
  keepChoice?: boolean
  /** The password that pays at once: it pays an order to the address that stood there as it opened. */
  password?: Ref<boolean>
}

/** The order whose choice the store holds. */
let holder: unknown

/**
 * The address of an order that is being confirmed: the one that the server proposes, or in its place the one that the
 * member has chosen from the address book.
 */
export function useCheckoutAddress({ keepChoice = false, password }: AddressOptions = {}) {
  const proposed = shallowRef<DeliveryAddress>()
  const address = computed(() => {
    if (!(Number(proposed.value?.id) > 0)) return
    return store.selectAddress.id > 0 ? store.selectAddress : proposed.value
  })

  /**
   * The member has read what stands there, and the order goes to it: only the first load of a visit may change it. With a
   * reply, `propose` sets this; the checkout does so where none has come, and before it loads again for a tap.
   */
  const isRead = ref(false)
  onVisit(() => (isRead.value = !!password?.value))

  function propose(newest?: DeliveryAddress) {
    if (!isRead.value || !address.value) proposed.value = newest
    isRead.value = true
  }

  /** An order on top of this one clears the choice when it closes: then this one gets its own back. */
  let chosen = store.selectAddress
  onShow(() => {
    if (holder && holder !== proposed) store.selectAddress = chosen
    chosen = store.selectAddress
    holder = proposed
  })
  onScopeDispose(() => {
    // A choice that is kept passes to the order beneath as well.
    if (keepChoice) holder = undefined
    else store.changeAddress({})
  })

  const chooseAddress = () => Routers(address.value ? `address/select?cur=${store.selectAddress.cur}` : 'address/edit')

  return { address, isRead, propose, chooseAddress }
}
