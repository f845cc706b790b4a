import { numberOf, type Code, type Id } from '@/app/values'
import { useQuery } from '@/runtime/screen'
import { buildUrl } from '@/runtime/url'

/** The server numbers the packages of an order by the character codes of A, B, C… */
export const packageCode = (index: number) => 65 + index
export const packageLetter = (code: Code) => String.fromCharCode(numberOf(code) || packageCode(0))

/** The link to a tracking screen for the package at this index of its order. */
export const packageLink = (screen: string, id: Id | undefined, sendtype: Code | undefined, index: number) =>
  buildUrl(screen, { id: id ?? 0, sendtype: sendtype ?? 0, bundle: packageCode(index) })

/** What a tracking screen is opened with. An order in one parcel has only its id. */
export function usePackageQuery() {
  const { id, sendtype = '', bundle = '' } = useQuery()
  return { id: id || 0, sendtype, bundle }
}
