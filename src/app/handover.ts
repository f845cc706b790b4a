import { storage, stored } from '@/device/storage'
import type { Id } from './values'

/** The names of all keys ever declared on this phone: a zone's code may not be loaded when the member changes. */
const declared = stored<string[]>('HandoverKeys')
const declaredNames = () => (Array.isArray(declared.value) ? declared.value : [])

/**
 * Declares a storage key in which one screen leaves something for the next. It is removed when another member logs in.
 * A zone declares its own keys in its own folder.
 */
export function handoverKey<Value>(name: string) {
  const names = declaredNames()
  if (!names.includes(name)) declared.value = [...names, name]
  return stored<Value>(name)
}

export function clearHandover(kept: string[] = []) {
  for (const name of declaredNames()) if (!kept.includes(name)) storage.remove(name)
}

/** The keys that several zones share. */
export const handover = {
  /** The URL that the in-app web page is about to show. */
  web_link: handoverKey<string>('web_link'),

  /** The member has come to the cart from the E-purchase home, and has not been back there since. */
  EshopComeIn: handoverKey<boolean>('EshopComeIn'),
  /** The store in which the order that is being confirmed will be handed out. */
  OrderSelectVerifyStore: handoverKey<VerifyStore>('OrderSelectVerifyStore'),
  /** Where the phone was last, for maps to begin at. */
  LocateAreaLast: handoverKey<{ lat: number; lng: number }>('LocateAreaLast'),
  /** Whether the registration agreement has been open for as long as reading it takes. */
  pact_readed: handoverKey<'finished' | 'error'>('pact_readed'),
  /** The member who shared the goods that this phone came in by. */
  DadMid: handoverKey<string>('DadMid'),
  /** The channel of the invitation that this phone came in by. */
  e_team_user_id: handoverKey<string>('e_team_user_id'),
  team_index: handoverKey<string>('team_index'),
}

export interface VerifyStore {
  id: Id
  storename: string
  province?: string
  city?: string
  area?: string
  address?: string
}
