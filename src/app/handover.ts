import { stored } from '@/device/storage'
import type { Amount } from './values'

/** What one screen leaves for the next. All of it goes when another member logs in on the phone. */
export const handover = {
  /** The address that the in-app web page is about to show. */
  web_link: stored<string>('web_link'),

  /** The store in which the order that is being confirmed will be handed out. */
  OrderSelectVerifyStore: stored<VerifyStore>('OrderSelectVerifyStore'),
  /** Where the phone was last, for maps to begin at. */
  LocateAreaLast: stored<{ lat: number; lng: number }>('LocateAreaLast'),
  /** Whether the registration agreement has been open for as long as reading it takes. */
  pact_readed: stored<'finished' | 'error'>('pact_readed'),
  /** The member who shared the goods that this phone came in by. */
  DadMid: stored<string>('DadMid'),
  /** The channel of the invitation that this phone came in by. */
  e_team_user_id: stored<string>('e_team_user_id'),
  team_index: stored<string>('team_index'),
}

export interface VerifyStore {
  id: Amount
  storename: string
  province?: string
  city?: string
  area?: string
  address?: string
}
