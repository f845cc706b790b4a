/*
 * Pins how `merchantLink` adds or replaces the merchant in a query, and when it leaves the link
 * alone.
 */
import { expect, test } from 'vitest'
import { merchantLink } from './merchantLink'

// `submerchid` survives because the name must directly follow `?` or `&`.
test.each([
  ['goods/goods?id=5', 9, 'goods/goods?id=5&merchid=9'],
  ['pinxuan/index', 9, 'pinxuan/index?merchid=9'],
  ['shop?merchid=3&x=1', 9, 'shop?merchid=9&x=1'],
  ['shop?x=1&MerchId=3', '9&x=2', 'shop?x=1&merchid=9%26x%3D2'],
  ['shop?submerchid=3', 9, 'shop?submerchid=3&merchid=9'],
  ['shop?merchid=3', '0', 'shop?merchid=3'],
  ['shop', '', 'shop'],
  [undefined, 9, undefined],
])('%s of merchant %s is %s', (link, merchid, written) => expect(merchantLink(link, merchid)).toBe(written))
