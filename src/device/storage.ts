import { customRef, shallowRef, type Ref, type ShallowRef } from 'vue'

/** What the browser refused to keep, its store being full or forbidden: it lives as long as the page. */
const refused = new Map<string, string>()

/** How often each key has changed. Whatever reads a key counts on this, and is worked out anew after a change. */
const changes = new Map<string, ShallowRef<number>>()

/** Remembers numbers, texts and records under a key. A key that holds nothing, or nothing readable, is an empty text. */
export const storage = {
  get<T>(key: string): T | '' {
    if (!changes.has(key)) changes.set(key, shallowRef(0))
    void changes.get(key)!.value
    try {
      return JSON.parse(refused.get(key) ?? localStorage.getItem(key)!) ?? ''
    } catch {
      return ''
    }
  },

  set(key: string, value: unknown) {
    const text = JSON.stringify(value ?? '')
    refused.delete(key)
    try {
      localStorage.setItem(key, text)
    } catch {
      storage.remove(key) // else the former value would be back after the next start
      refused.set(key, text)
    }
    changed(key)
  },

  remove(key: string) {
    refused.delete(key)
    try {
      localStorage.removeItem(key)
    } catch {
      // A forbidden store holds nothing.
    }
    changed(key)
  },
}

/** The value of a key as a ref: one for all who use the key, also in other documents of ours. Replace a record whole. */
export function stored<T>(key: string): Ref<T | ''> {
  return customRef(() => ({ get: () => storage.get<T>(key), set: (value) => storage.set(key, value) }))
}

function changed(key: string) {
  const count = changes.get(key)
  if (count) count.value++
}

// Another document changed one key, or cleared them all. (Unit tests run without a window.)
globalThis.addEventListener?.('storage', ({ key }) => {
  for (const name of key === null ? changes.keys() : [key]) {
    refused.delete(name)
    changed(name)
  }
})
