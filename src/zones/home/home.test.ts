/*
 * Covers the pure functions behind the home tab: which sections are drawn, what a new reply
 * replaces, and when a version prompt shows.
 */
import { expect, test } from 'vitest'
import { noItems, promptOf, mergeItems, sectionsOf } from './home'

test('sections stand in the order of the server, and only those that are on', () => {
  const on = (text: string, visible: unknown = 1) => ({ text, visible })
  const names = (result: object) => sectionsOf(result).map(({ text }) => text)
  // The filter tests whether `visible` is filled, and the string '0' passes where the number 0 and
  // the empty string do not.
  expect(names([on('推荐栏'), on('搜索栏', '0'), on('公告栏', 0), on('导航栏', '')])).toEqual(['推荐栏', '搜索栏'])
  // `Object.values` visits integer-like keys in ascending order whatever their order in the
  // literal, hence 1, 2, 10. The text and the null are dropped as they are not sections.
  expect(names({ 2: on('二'), message: 'ok', 1: on('一'), none: null, 10: on('十') })).toEqual(['一', '二', '十'])
})

test('slides and adverts outlive a reply without them; the rest empties', () => {
  const slide = [{ thumb: 'a' }]
  const shown = mergeItems(noItems, {
    banner: slide,
    notice: [{ title: '一' }, { title: '二' }],
    cube: [{ img: 'c' }],
    gg: { banner1: slide },
  })
  expect(shown).toEqual({
    ...noItems,
    swiper_list: slide,
    notice_text: ['一', '二'],
    cube_list: [{ img: 'c' }],
    adv_list1: slide,
  })
  // An empty `banner` keeps the old slides and a missing `gg` the old adverts, while notices and
  // cubes empty.
  expect(mergeItems(shown, { banner: [] })).toEqual({ ...noItems, swiper_list: slide, adv_list1: slide })
  // A `gg` that is present but empty does clear the adverts.
  expect(mergeItems(shown, { gg: {} })).toEqual({ ...noItems, swiper_list: slide })
})

test('any other version prompts, and only a forced one can not be put off', () => {
  const update = ['快了', '稳了']
  // Versions are compared for equality only, so the older 1.0.1 in the next case prompts as well.
  expect(promptOf({ version: '1.0.2', update }, '1.0.2')).toBeUndefined()
  expect(promptOf({ version: '1.0.1', update, force_update: '0' }, '1.0.2')).toEqual({
    text: '快了<br/>稳了',
    forced: false,
  })
  expect(promptOf({ version: '1.0.3', update, force_update: 1 }, '1.0.2')?.forced).toBe(true)
})
