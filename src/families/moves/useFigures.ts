import { reactive, ref, shallowRef } from 'vue'
import type { Fields } from '@/app/client'
import { usePage } from '@/app/page'

/** The routes tell their record under one of two names. */
interface Told<Record> {
  info?: Record
  detail?: Record
}

interface Asked {
  /** What the route is asked when the screen opens. */
  first: Fields
  /** What it is asked as the form stands; nothing while the form holds nothing to ask about. */
  now: () => Fields | false
  /** What else is to happen when the server refuses to tell the costs. */
  refused?: (message?: string) => void
  /** Loads what else a move changes; resolves to whether that has come. */
  more?: () => Promise<boolean>
}

/**
 * The figures of a form that moves value: `info` is what the member has, and `costs` is what the move takes and gives
 * with all that the form holds. The newest question wins: an answer to older input is dropped.
 */
export function useFigures<Info extends object, Costs extends object = Info>(
  route: string,
  { first, now, refused, more = async () => true }: Asked,
) {
  const { load, read } = usePage()
  const info = shallowRef<Partial<Info>>({})
  const costs = shallowRef<Partial<Costs>>()
  const coming = ref(false)

  async function open() {
    const reply = await load<Told<Info>>(route, first)
    if (reply) info.value = reply.info ?? reply.detail ?? {}
    return !!reply
  }

  /** The newest question: whether it has been answered. A refusal is an answer. */
  let newest = open()
  let asked = 0
  let about = ''

  async function ask(): Promise<boolean> {
    const question = ++asked
    const fields = now()
    about = JSON.stringify(fields)
    let heard = true
    coming.value = true
    const reply =
      fields && (await read<Told<Costs>>(route, fields, { onRefused: refused, onNetworkError: () => (heard = false) }))
    if (question !== asked) return newest
    coming.value = false
    costs.value = reply ? (reply.info ?? reply.detail) : undefined
    return heard
  }
  const preview = () => (newest = ask())

  /** Loads everything anew. */
  const reload = () => (newest = Promise.all([open(), more()]).then((come) => come.every(Boolean) && ask()))

  /** Waits for the figures that belong to what the form holds; resolves to whether they have come. */
  async function settle() {
    if (about !== JSON.stringify(now())) void preview() // typing a mobile number, say, asks nothing by itself
    return (await newest) || reload()
  }

  return reactive({ info, costs, coming, preview, reload, settle })
}
