import { computed, ref, watch } from 'vue'
import type { Fields } from '@/app/client'
import { UserMid, UserState } from '@/app/member'
import { usePage } from '@/app/page'
import { toast, networkError } from '@/app/toast'
import { numberOf, type Amount } from '@/app/values'
import { useShown } from '@/runtime/screen'
import { isTicked, rightTotal, type CartLine } from './lines'

interface Cart {
  /** Every line, and the same lines by the shop that sells them. */
  list?: CartLine[]
  merchlist?: { user?: { merchname?: string }; list: CartLine[] }[]
  /** What the ticked lines cost, and how many pieces they are. */
  totalprice?: Amount
  total?: Amount
}

/** The member's cart. The server keeps it, ticks included: after every change the screen shows what the server has. */
export function useCart() {
  const cart = ref<Cart>({})
  const list_load = ref(false)
  /** The server has not told what the cart looks like now. */
  const missed = ref(false)
  const { load, read, send } = usePage()
  const lines = computed(() => cart.value.merchlist?.flatMap(({ list }) => list) ?? [])

  /** Shows the server's cart. The newest request wins: what an older one brings would undo a newer tick. */
  async function getCart(ask = read) {
    if (UserState.value !== 1) return
    const request = ++newest
    list_load.value = true
    const result = await ask<Cart>('member.cart.get_list')
    if (request !== newest) return
    list_load.value = false
    missed.value = !result
    if (!result) return
    cart.value = result
    await putRight(result.list ?? [])
  }
  let newest = 0

  /** Settles when the amounts on the screen are those of the server. */
  let fresh: Promise<void>
  const reload = () => (fresh = getCart())

  /** Whether the member sees what the server would settle. If not, the cart is on its way. */
  async function isFresh() {
    await fresh
    const known = !missed.value
    if (!known) fresh = getCart(send)
    return known
  }

  /** Brings quantities back within limits that have changed since: each line once, until the member comes back. */
  async function putRight(list: CartLine[]) {
    const wrong = list.filter((line) => !putRightBefore.has(line.id) && rightTotal(line) !== numberOf(line.total))
    for (const { id } of wrong) putRightBefore.add(id)
    if (wrong.length)
      await change(
        'member.cart.update',
        wrong.map((line) => quantity(line, rightTotal(line))),
      )
  }
  const putRightBefore = new Set<CartLine['id']>()

  /** Sends changes one after the other. Whatever became of them, the member then sees the server's cart. */
  async function change(route: string, requests: Fields[]) {
    newest++
    let heard = true
    const lost = () => {
      heard = false
      toast(networkError, 'error')
    }
    for (const fields of requests)
      if (heard) await send(route, fields, { report: { network: 'silent' }, onNetworkError: lost })
    void reload()
  }

  function tick(chosen: CartLine[], id?: 'all') {
    const select = chosen.every(isTicked) ? 0 : 1
    for (const line of chosen) line.selected = select
    return change('member.cart.select', id ? [{ id, select }] : chosen.map((line) => ({ id: line.id, select })))
  }

  const quantity = ({ id, optionid }: CartLine, total: number) => ({ id, total, optionid: optionid ?? '', type: 1 })

  function setTotal(line: CartLine, total: number) {
    line.total = total
    return change('member.cart.update', [quantity(line, total)])
  }

  /** What a member has put in is not for the next one to see. */
  watch([UserState, UserMid], () => {
    cart.value = {}
    missed.value = false
  })
  watch(
    [useShown(), UserState],
    ([shown]) => {
      if (!shown) return
      putRightBefore.clear()
      fresh = getCart((route) => load(route, {}, { report: 'silent' }))
    },
    { immediate: true },
  )

  return { cart, lines, list_load, missed, reload, isFresh, tick, setTotal }
}
