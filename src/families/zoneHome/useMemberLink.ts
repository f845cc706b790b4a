import { useAccess } from '@/app/access'
import { Routers } from '@/app/helpers'

/** Returns a function that opens a screen for a member who is logged in, and the login prompt for anyone else. */
export function useMemberLink() {
  const enter = useAccess()
  return async (link: string) => void ((await enter('login')) && Routers(link))
}
