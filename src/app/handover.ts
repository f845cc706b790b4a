import { stored } from '@/device/storage'

/** What one screen leaves for the next. All of it goes when another member logs in on the phone. */
export const handover = {
  /** The address that the in-app web page is about to show. */
  web_link: stored<string>('web_link'),
}
