import type { Fields } from '@/app/client'
import { usePage } from '@/app/page'
import { toast } from '@/app/toast'
import { numberOf, type Id } from '@/app/values'
import { boundsOf, correctedTotal, isTicked, piecesOf, type CartLine } from '@/families/cart/lines'
import { memberCartRoutes as routes, quantityFields, useCart } from '@/families/cart/useCart'
import { onShow } from '@/runtime/screen'

export const tagsOf = ({ region_text, discounttype, isnodiscount, seckillprice, seckilltag }: CartLine) =>
  [
    region_text,
    numberOf(discounttype) > 0 && !numberOf(isnodiscount) && '折扣',
    numberOf(seckillprice) > 0 && seckilltag,
  ].filter((tag): tag is string => !!tag)

/**
 * The cart tab: lines by shop, steps that leave room for the next tap, ticks under the spinner, and quantities corrected
 * when their limits have changed.
 */
export function useMainCart() {
  const { withSpinner } = usePage()
  const { change, ...state } = useCart(routes, {
    lines: ({ merchlist }) => merchlist?.flatMap(({ list = [] }) => list),
    onLoaded: correctQuantities,
  })

  const post = (route: string, requests: Fields[]) => withSpinner(change({ route, requests }))

  /** Each line is corrected once per visit, so a server that never takes a correction is not asked without end. */
  const corrected = new Set<Id>()
  onShow(() => corrected.clear())

  async function correctQuantities(): Promise<void> {
    const { list = [] } = state.cart.value
    const wrong = list.filter((line) => !corrected.has(line.id) && correctedTotal(line) !== numberOf(line.total))
    for (const { id } of wrong) corrected.add(id)
    const requests = wrong.map((line) => quantityFields(line, correctedTotal(line)))
    // Nobody has asked for it, so nobody hears that it failed.
    if (requests.length) await withSpinner(change({ route: routes.update, requests, report: 'silent' }))
  }

  function tick(chosen: CartLine[], id?: 'all') {
    const select = chosen.every(isTicked) ? 0 : 1
    for (const line of chosen) line.selected = select
    return post(routes.select, id ? [{ id, select }] : chosen.map((line) => ({ id: line.id, select })))
  }

  function step(line: CartLine, by: 1 | -1) {
    const { min, max } = boundsOf(line)
    const total = piecesOf(line) + by
    if (by < 0 ? total < min : total > max) return toast('超出购买范围', 'error')
    line.total = total
    return change({ route: routes.update, requests: [quantityFields(line, total)] })
  }

  return { ...state, tick, step }
}
