import { onPhone, type ChatAppOrder } from './shell'

/** Only a phone shell reaches the chat app's payment. */
const pay = onPhone('payInChatApp', async () => 'failed')

/** The server gives the `prepayid` as a list, of which the chat app wants the first. */
export type ServerOrder = Omit<ChatAppOrder, 'prepayid'> & { prepayid: string[] }

export async function payInChatApp(order: ServerOrder) {
  try {
    return await pay({ ...order, prepayid: order.prepayid[0]! })
  } catch {
    return 'failed'
  }
}

/** A browser can open another application only by its URL scheme. */
const schemes: Record<string, string> = { 'com.tencent.mm': 'weixin://' }

export const openApp = onPhone('openApp', (packageName) => {
  location.href = schemes[packageName] ?? `intent:#Intent;package=${packageName};end`
})
