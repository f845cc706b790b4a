import { computed, onScopeDispose, shallowRef } from 'vue'
import { Routers } from '@/app/helpers'
import { store, type DeliveryAddress } from '@/app/store'
import { onShow } from '@/runtime/screen'

/** Where an address is, in one line. */
export const addressText = ({ province, city, area, street, address }: DeliveryAddress) =>
  [province, city, area, street || address].filter(Boolean).join(' ')

type Place = Partial<Record<'province' | 'city' | 'area' | 'address', string>>

/** Province, city, area and address as they are, in one line. */
export const spacedAddress = ({ province, city, area, address }: Place = {}) =>
  [province, city, area, address].filter(Boolean).join(' ')

/** The same without blanks. */
export const joinedAddress = ({ province, city, area, address }: Place = {}) => [province, city, area, address].join('')

/** The order whose choice the store holds. */
let holder: unknown

/**
 * The address of an order that is being confirmed: the one that the server proposes, or in its place the one that the
 * member has chosen from the address book. The next order begins without a choice, unless `keepChoice` is set.
 */
export function useCheckoutAddress({ keepChoice = false } = {}) {
  const proposed = shallowRef<DeliveryAddress>()
  const address = computed(() => {
    if (!(Number(proposed.value?.id) > 0)) return
    return store.selectAddress.id > 0 ? store.selectAddress : proposed.value
  })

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

  return { proposed, address, chooseAddress }
}
