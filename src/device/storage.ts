import { customRef, shallowRef, type Ref, type ShallowRef } from 'vue'

/** Values that localStorage refused because it is full or blocked. They last until the page closes. */
const inMemory = new Map<string, string>()

/** A reactive counter per key: reading a key depends on it, writing bumps it. */
const versions = new Map<string, ShallowRef<number>>()

/** Remembers numbers, texts and records under a key. A key that holds nothing, or nothing readable, is an empty text. */
export const storage = {
  get<T>(key: string): T | '' {
    if (!versions.has(key)) versions.set(key, shallowRef(0))
    void versions.get(key)!.value
    try {
      return JSON.parse(inMemory.get(key) ?? localStorage.getItem(key)!) ?? ''
    } catch {
      return ''
    }
  },

  set(key: string, value: unknown) {
    const text = JSON.stringify(value ?? '')
    inMemory.delete(key)
    try {
      localStorage.setItem(key, text)
    } catch {
      storage.remove(key) // else the former value would be back after the next start
      inMemory.set(key, text)
    }
    bumpVersion(key)
  },

  remove(key: string) {
    inMemory.delete(key)
    try {
      localStorage.removeItem(key)
    } catch {
      // Storage is blocked, so there is nothing to remove.
    }
    bumpVersion(key)
  },
}

/** The value of a key as a ref: shared by all who use the key, other tabs included. Replace a record whole. */
export function stored<T>(key: string): Ref<T | ''> {
  return customRef(() => ({ get: () => storage.get<T>(key), set: (value) => storage.set(key, value) }))
}

function bumpVersion(key: string) {
  const version = versions.get(key)
  if (version) version.value++
}

// Another document changed one key, or cleared them all. (Unit tests run without a window.)
globalThis.addEventListener?.('storage', ({ key }) => {
  for (const name of key === null ? versions.keys() : [key]) {
    inMemory.delete(name)
    bumpVersion(name)
  }
})
