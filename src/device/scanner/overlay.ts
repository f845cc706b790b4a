import { createApp } from 'vue'
import { goBackInHistory, mendEntry } from '@/runtime/stack'
import type { Scanned } from '../shell'
import Scanner from './Scanner.vue'

/** Opens the scanner over the application. It has an entry of its own in the browser's history, so that "back" closes it. */
export function openScanner() {
  return new Promise<Scanned | undefined>((resolve) => {
    let result: Scanned | undefined
    const leave = (scanned?: Scanned) => {
      result = scanned
      goBackInHistory(1)
    }
    const container = document.body.appendChild(document.createElement('div'))
    const scanner = createApp(Scanner, { onLeave: leave })
    const close = () => {
      scanner.unmount()
      container.remove()
      resolve(result)
    }
    mendEntry()
    history.pushState(history.state, '')
    addEventListener('popstate', close, { once: true })
    scanner.mount(container)
  })
}
