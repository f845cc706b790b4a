import { ref, watch } from 'vue'

/** Not yet among TypeScript's own types. */
declare class CloseWatcher extends EventTarget {
  destroy(): void
}

/**
 * Calls `close` when the member presses the phone's back button while something is open that no earlier screen lies
 * beneath. Browsers without a close watcher leave the application then.
 */
export function watchCloseRequests(isOpen: () => unknown, close: () => void) {
  if (!('CloseWatcher' in window)) return
  let watcher: CloseWatcher | undefined
  /** Each press uses up a watcher. */
  const presses = ref(0)
  watch(
    [isOpen, presses],
    ([open]) => {
      watcher?.destroy()
      watcher = open ? new CloseWatcher() : undefined
      watcher?.addEventListener('close', () => {
        close()
        presses.value++
      })
    },
    { immediate: true },
  )
}
