import { expect, test } from 'vitest'
import { readAddress, writeAddress } from '@/runtime/address'
import { encode } from './encode'

test('lists and records travel under the names that the server reads', () => {
  const fields = { ids: [3, 5], memberdata: { nickname: '小禾', avatar: 'a&b' }, page: 1, missing: undefined }
  expect(decodeURIComponent(encode(fields).toString().replace('%26', '＆'))).toBe(
    'ids[]=3&ids[]=5&memberdata[nickname]=小禾&memberdata[avatar]=a＆b&page=1',
  )
})

test('a value comes out of an address as it went in', () => {
  const query = { name: 'A&B', sign: '3#', sum: '1+1=2', rate: '50%' }
  expect(readAddress(writeAddress('/pages/goods/search', query))).toEqual({ path: '/pages/goods/search', query })
  expect(readAddress('/pages/a?name=中文&rate=50%').query).toEqual({ name: '中文', rate: '50%' })
})
