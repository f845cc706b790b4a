/*
 * Pins how nested fields become form parameters, and that a query survives being built into a URL
 * and parsed again.
 */
import { expect, test } from 'vitest'
import { parseUrl, buildUrl } from '@/runtime/url'
import { encode } from './encode'

test('lists and records travel under the names that the server reads', () => {
  const fields = { ids: [3, 5], memberdata: { nickname: '小禾', avatar: 'a&b' }, page: 1 }
  // The `&` inside the avatar is swapped before decoding, or it would read like a separator.
  expect(decodeURIComponent(encode(fields).toString().replace('%26', '＆'))).toBe(
    'ids[]=3&ids[]=5&memberdata[nickname]=小禾&memberdata[avatar]=a＆b&page=1',
  )
})

test('a field without a value goes out empty', () => {
  expect(encode({ a: false, b: null, c: undefined, d: 0 }).toString()).toBe('a=&b=&c=&d=0')
})

test('a value comes out of a URL as it went in', () => {
  const query = { name: 'A&B', sign: '3#', sum: '1+1=2', rate: '50%' }
  expect(parseUrl(buildUrl('/pages/goods/search', query))).toEqual({ path: '/pages/goods/search', query })
  // A bare `%` is no valid escape, yet must come through as it stands.
  expect(parseUrl('/pages/a?name=中文&rate=50%').query).toEqual({ name: '中文', rate: '50%' })
})
