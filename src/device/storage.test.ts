/*
 * Runs `storage` and `stored` against a fake localStorage that can be full or absent. The module's
 * own maps outlive each test, so a value left in memory would reach later tests that use its key.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { computed } from 'vue'
import { storage, stored } from './storage'

let kept: Map<string, string>
let full: boolean

beforeEach(() => {
  kept = new Map()
  full = false
  vi.stubGlobal('localStorage', {
    getItem: (key: string) => kept.get(key) ?? null,
    removeItem: (key: string) => kept.delete(key),
    setItem(key: string, text: string) {
      if (full) throw new DOMException('full', 'QuotaExceededError')
      kept.set(key, text)
    },
  })
})

test.each([0, 2, '2', '', 'true', true, { cardno: '6222', bank: null }, [1, '1']])('%j keeps its kind', (value) => {
  storage.set('key', value)
  expect(storage.get('key')).toEqual(value)
})

// A missing key and "null" both parse to null, which `??` turns into the empty text; the other two
// fail to parse and end in the catch.
test.each([undefined, 'null', '', '{"cardno":'])('a key that holds %j reads as the empty text', (text) => {
  if (text !== undefined) kept.set('key', text)
  expect(storage.get('key')).toBe('')
})

test('a full store keeps the new value while the page lives, and never brings the old one back', () => {
  storage.set('UserState', 1)
  full = true
  // The write throws, so the stored "1" is removed and "0" is held in memory, where `get` looks
  // first.
  storage.set('UserState', 0)
  expect(storage.get('UserState')).toBe(0)
  expect(kept.has('UserState')).toBe(false)
  full = false
  storage.set('UserState', 2)
  expect(kept.get('UserState')).toBe('2')
})

test('a forbidden store serves as long as the page lives', () => {
  // Calling a method of undefined throws, which `storage` catches just as it does a full store.
  vi.stubGlobal('localStorage', undefined)
  storage.set('carts', 3)
  expect(storage.get('carts')).toBe(3)
  storage.remove('carts')
  expect(storage.get('carts')).toBe('')
})

test('all who use a key see its change', () => {
  const badge = computed(() => stored<number>('badge').value || 0)
  // This first read creates the key's counter and subscribes to it; without that, the write below
  // would have nothing to bump.
  expect(badge.value).toBe(0)
  stored<number>('badge').value = 4
  expect(badge.value).toBe(4)
  storage.remove('badge')
  expect(badge.value).toBe(0)
})
