import { onScopeDispose, ref, shallowRef, watch } from 'vue'
import { useLatest } from '@/app/latest'
import { usePage } from '@/app/page'
import { useUploads } from '@/app/uploads'
import { isSame, type Code, type Id } from '@/app/values'
import { pickPictures } from '@/device/album'
import { useQuery } from '@/runtime/screen'
import { TicketMessageType, TicketSide, type TicketGoods, type TicketMessage } from './tickets'

interface Thread {
  work_order_id?: Id
  merchname?: string
  logs?: TicketMessage[]
}

export interface Message {
  content?: string
  goods_id?: string
  goods?: TicketGoods
  /** How often the thread had the same before it went out. */
  former?: number
}

/** The conversation that the screen's URL names. It loads at opening and after each own message; it doesn't poll. */
export function useThread(side: Code) {
  const { merchid = '', msgid = '', belongs = String(side) } = useQuery()
  const { load, read, submit, keepMember, keepUpToDate } = usePage()
  const { uploadPicture } = useUploads()
  const latest = useLatest()
  const isMerchant = side === TicketSide.merchant

  const thread = shallowRef<Thread>()
  /** The picture that the member picked, until the thread has it. It has a percentage only while it uploads. */
  const pending = ref<{ url: string; percent?: number }>()
  watch(pending, (_, former) => former && URL.revokeObjectURL(former.url))

  const key = { merchid, belongs, ...(isMerchant && { work_order_id: msgid }) }

  async function loadThread(request = read) {
    const result = await request<Thread>('settled.create_work_order', key, { latest })
    if (result) show(result)
  }
  function show(loaded: Thread) {
    thread.value = loaded
    if (pending.value?.percent === undefined) pending.value = undefined
  }
  void loadThread(load)
  keepUpToDate(loadThread)

  /** This side's messages. */
  const ownMessages = ({ logs = [] }: Thread = {}) => logs.filter(({ belongs }) => isSame(belongs, side))

  const countInThread = ({ content, goods_id }: Message) =>
    ownMessages(thread.value).filter((own) => isSame(own.goods ? own.goods.id : own.content, goods_id || content))
      .length
  /** Whether the thread has what has gone out. */
  const isInThread = (message: Message) => countInThread(message) > message.former!

  async function deliver(type: number, message: Message) {
    const { content = '', goods_id = '' } = message
    const work_order_id = isMerchant ? msgid : thread.value?.work_order_id
    const fields = { work_order_id, type, content, belongs, goods_id }
    message.former = countInThread(message)
    let isLost = false
    const onNetworkError = () => (isLost = true)
    const result = await submit('settled.send_work_order', fields, { repeatable: true, onNetworkError })
    if (isLost) await loadThread()
    // A load that was on its way may have brought it already.
    if (isInThread(message)) return true
    if (!result) return false
    const { logs = [] } = thread.value ?? {}
    const avatar = ownMessages(thread.value).pop()?.avatar
    thread.value = { ...thread.value, logs: [...logs, { belongs: side, type, avatar, ...message }] }
    void loadThread()
    return true
  }

  let sending: Promise<unknown> = Promise.resolve()

  /** Sends a message once those before it have been answered. Resolves to whether it has arrived. */
  function send(type: number, message: Message) {
    const sent = keepMember(sending.then(() => deliver(type, message)))
    sending = sent
    return sent
  }

  const controller = new AbortController()
  onScopeDispose(() => controller.abort())

  async function sendPicture() {
    if (pending.value?.percent !== undefined) return
    const [file] = await pickPictures()
    if (!file) return
    pending.value = { url: URL.createObjectURL(file), percent: 0 }
    const picture = pending.value
    const uploaded = await uploadPicture(file, {
      progress: (percent) => (picture.percent = percent),
      signal: controller.signal,
    })
    if (uploaded?.url) await send(TicketMessageType.picture, { content: uploaded.url })
    picture.percent = undefined
    // Without a URL there is nothing to send, and the picture shows until the thread loads.
    if (!uploaded || uploaded.url) pending.value = undefined
  }

  return { belongs, thread, pending, loadThread, isInThread, send, sendPicture }
}
