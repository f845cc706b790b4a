import { onPhone } from './shell'

/** Only a phone shell reaches the chat app's payment. */
export const payInChatApp = onPhone('payInChatApp', async () => 'failed')

/** Browsers open an application by its link form. */
const links: Record<string, string> = { 'com.tencent.mm': 'weixin://' }

export const openApp = onPhone('openApp', (packageName) => {
  location.href = links[packageName] ?? `intent:#Intent;package=${packageName};end`
})
