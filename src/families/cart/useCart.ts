import { computed, ref, watch } from 'vue'
import type { Fields } from '@/app/client'
import { Routers } from '@/app/helpers'
import { useLatest } from '@/app/latest'
import { InitCarts, UserMid, UserState } from '@/app/member'
import { usePage, type RequestOptions } from '@/app/page'
import { toast } from '@/app/toast'
import type { Amount, Id } from '@/app/values'
import { useShown } from '@/runtime/screen'
import { isTicked, piecesOf, type CartLine } from './lines'

export interface Cart {
  /** Every line, and the same lines by the shop that sells them. */
  list?: CartLine[]
  merchlist?: { user?: { merchname?: string }; list?: CartLine[] }[]
  /** What the ticked lines cost, and how many pieces they are. */
  totalprice?: Amount
  total?: Amount
}

/** The one cart that the main mall and the dezo zone share. */
export const memberCartRoutes = {
  list: 'member.cart.get_list',
  select: 'member.cart.select',
  update: 'member.cart.update',
  remove: 'member.cart.remove',
  submit: 'member.cart.submit',
}
export type CartRoutes = typeof memberCartRoutes

/** The fields of the `update` route. */
export const quantityFields = ({ id, optionid }: CartLine, total: number) => ({ id, total, optionid, type: 1 })

/** A change of some lines. A toast tells of failures, unless `report` says otherwise. */
interface Change extends Pick<RequestOptions, 'report' | 'onRefused'> {
  route: string
  /** One for each line. */
  requests: Fields[]
  onAccepted?: () => void
}

/**
 * The posts of the change that runs, by the list route of its cart. A screen of that cart must not load what was there
 * before them.
 */
const changes = new Map<string, Promise<unknown>>()
// The next member's cart has nothing to do with them.
watch(UserMid, () => changes.clear(), { flush: 'sync' })

/** A cart without some lines. What the others cost is the server's to tell, and reads 0 until then. */
function withoutLines({ list, merchlist }: Cart, ids: Id[]): Cart {
  const stay = ({ id }: CartLine) => !ids.includes(id)
  const shops = merchlist?.map((shop) => ({ ...shop, list: shop.list?.filter(stay) }))
  return {
    list: list?.filter(stay),
    merchlist: shops?.filter((shop) => shop.list?.length),
    totalprice: '0.00',
    total: 0,
  }
}

interface Options {
  /** The lines that the screen shows, and changes. */
  lines: (cart: Cart) => CartLine[] | undefined
  onLoaded?: () => Promise<void>
}

/** A cart, loaded each time its screen shows. The server keeps it, ticks included, so every change ends with a reload. */
export function useCart(routes: CartRoutes, { lines: linesOf, onLoaded: afterLoad }: Options) {
  const { load, read, send, submit, withSpinner, trackLoad, keepUpToDate } = usePage()
  const shown = useShown()
  const cart = ref<Cart>({})
  const lines = computed(() => linesOf(cart.value) ?? [])
  const ticked = computed(() => lines.value.filter(isTicked))
  const list_load = ref(false)
  /** No reply came, so the server may have another cart than the screen shows. */
  const offline = ref(false)
  /** The server's cart has come since the screen was opened, and since the last change. */
  let isCurrent = false
  const latest = useLatest()
  /** The server's last cart as JSON text: a change shows at once, and is taken back where the network loses it. */
  let known = '{}'
  /** Resolves to whether the last load brought the server's cart. After a change it waits for the posts first. */
  let loaded = Promise.resolve(false)

  async function fetchCart(request: typeof read, report?: 'silent') {
    if (UserState.value !== 1) return false
    list_load.value = true
    offline.value = false
    const posts = changes.get(routes.list)
    if (posts) await withSpinner(posts)
    const onLoaded = trackLoad()
    const result = await request<Cart>(
      routes.list,
      {},
      {
        latest,
        report,
        onRefused: () => (list_load.value = false),
        onNetworkError() {
          list_load.value = false
          offline.value = !isCurrent
          cart.value = JSON.parse(known)
        },
      },
    )
    if (!result) return false
    list_load.value = false
    isCurrent = true
    cart.value = result
    known = JSON.stringify(result)
    onLoaded()
    await afterLoad?.()
    return true
  }

  const reload = () => void (loaded = fetchCart(read))
  keepUpToDate(reload)

  /** What goes out once the posts on their way have been answered. */
  const waiting: Change[] = []
  let running: Promise<void> | undefined

  /**
   * Posts a change once those before it have been answered: of each line only the last wish. Resolves when nothing waits
   * any more.
   */
  function change(wish: Change) {
    const ids = wish.requests.map(({ id }) => id)
    dropWaiting(ids, wish.route)
    waiting.push(wish)
    return (running ??= postChanges())
  }

  function dropWaiting(ids: unknown[], route?: string) {
    for (const change of waiting)
      if (!route || change.route === route) change.requests = change.requests.filter(({ id }) => !ids.includes(id))
  }

  /** A load on its way is dropped, as it would undo the change on the screen. */
  async function postChanges() {
    latest.cancel()
    isCurrent = false
    const posts = postWaiting()
    changes.set(routes.list, posts)
    loaded = posts.then(() => {
      if (changes.get(routes.list) === posts) changes.delete(routes.list)
      return fetchCart(read)
    })
    await posts
    running = undefined
    // The screen that was opened meanwhile has asked too early how many goods there are.
    if (!shown.value && routes === memberCartRoutes) void InitCarts()
  }

  async function postWaiting() {
    while (waiting.length) {
      const next = waiting.shift()!
      // A shop may have a hundred lines, and each request holds one of the server's workers.
      await Promise.all(Array.from({ length: 6 }, () => postLines(next)))
    }
  }

  async function postLines({ route, requests, report = 'toast', onRefused, onAccepted }: Change) {
    while (requests.length) {
      let isRefused = false
      const accepted = await read(route, requests.shift(), {
        report,
        onRefused(message, reply) {
          isRefused = true
          onRefused?.(message, reply)
        },
      })
      if (accepted) onAccepted?.()
      else if (!isRefused) requests.length = waiting.length = 0 // nobody knows what the cart holds now, or whose it is
    }
  }

  const waitForChanges = () => running && withSpinner(running)

  /** Takes out what the server has removed. It doesn't come back where the reload gets lost. */
  function takeOut(ids: Id[]) {
    dropWaiting(ids)
    cart.value = withoutLines(cart.value, ids)
    known = JSON.stringify(withoutLines(JSON.parse(known), ids))
  }

  /** Waits for the change that runs, and for the load behind it. Resolves to whether that brought the server's cart. */
  async function waitForCart(): Promise<boolean> {
    const newest = loaded
    const hasCome = await newest
    return newest === loaded ? hasCome : waitForCart()
  }

  const piecesByLine = () => `${ticked.value.map((line) => `${line.id}: ${piecesOf(line)}`).sort()}`

  /** Takes the ticked lines to an order confirmation, unless they are no longer what the member saw on tapping. */
  async function checkOut(confirm: string) {
    const seen = piecesByLine()
    if (!(await withSpinner(waitForCart()))) {
      loaded = fetchCart(send)
      if (!(await waitForCart())) return
    }
    if (piecesByLine() !== seen) return void (shown.value && toast('请核对购物车后再次结算', 'warning'))
    if (await submit(routes.submit, {}, { repeatable: true, idempotent: true })) Routers(`${confirm}?cart=1`)
  }

  // One member's cart is not for the next one to see.
  watch([UserState, UserMid], () => {
    cart.value = {}
    known = '{}'
    list_load.value = offline.value = false
  })
  function open() {
    isCurrent = false
    loaded = fetchCart(load, 'silent')
  }
  watch([shown, UserState], ([isShown]) => isShown && open(), { immediate: true })

  return { cart, lines, ticked, list_load, offline, reload, change, waitForChanges, takeOut, checkOut }
}
