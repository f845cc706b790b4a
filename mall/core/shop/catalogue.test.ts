/*
 * Checks the catalogue that is built on import, both as a whole and through one shirt with
 * options. Pictures are requested from their Hono app directly, with no server running.
 */
import { expect, test } from 'vitest'
import { cents } from '../money.ts'
import { pictures } from '../pictures/pictures.ts'
import { categories, goods, goodsById, goodsIn, shopOf } from './catalogue.ts'

test('every picture that the catalogue names can be drawn', async () => {
  const tree = [categories.parent, categories.children, categories.grandchildren]
  const urls = new Set([
    ...goods.flatMap(({ thumb, thumbs, content }) => [thumb, ...thumbs, ...content.match(/(?<=data-lazy=")[^"]+/g)!]),
    ...goods.map((item) => shopOf(item).logo),
    ...tree.flatMap((level) => Object.values(level).flat()).map(({ advimg }) => advimg),
  ])
  // The URL is kept beside its status, so that a failure lists the pictures concerned.
  const replies = await Promise.all([...urls].map(async (url) => [url, (await pictures.request(url)).status]))
  expect(replies.filter(([, status]) => status !== 200)).toEqual([])
})

test('every shelf holds goods, and every goods costs something and no more than it used to', () => {
  const shelves = Object.values(categories.grandchildren).flat()
  expect(shelves.filter(({ id }) => !goodsIn(id).length)).toEqual([])
  // The comparison is strict: a price equal to the old one fails as well.
  expect(
    goods.filter((item) => !(cents(item.minprice) > 0 && cents(item.minprice) < cents(item.productprice))),
  ).toEqual([])
})

test('goods are sold in the combinations that are made, at what each costs', () => {
  const shirt = goods.find(({ title }) => title.includes('重磅纯棉短袖T恤'))!
  const sold = Object.fromEntries(shirt.options.map((option) => [option.title, option]))
  expect(sold['白色+2XL']!.marketprice).toBe('65.00')
  // Sold out and never made differ: the first stays an option with stock 0, the second is no
  // option at all.
  expect(sold['黑色+M']!.stock).toBe(0)
  expect(sold['雾蓝+2XL']).toBeUndefined()
  expect([shirt.minprice, shirt.maxprice, shirt.options.length]).toEqual(['59.00', '65.00', 11])
  // An id given as text finds the same object, not a copy.
  expect(goodsById(String(shirt.id))).toBe(shirt)
})
