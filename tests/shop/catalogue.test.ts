/*
 * Tests the lists of goods: searching, paging, sorting and the way through the categories. Each
 * test reads the titles on the screen or the fields of the list requests, and two of them replace
 * or delay replies to bring about cases that depend on timing or length.
 */
import type { Page } from '@playwright/test'
import { answer, expect, hold, listen, open, test, top } from '../support'

const titles = (page: Page) => top(page).getByRole('article').getByRole('heading')

test('goods belong to the whole word, however slowly the server answers to its beginning', async ({ page }) => {
  await open(page, 'goods/search?title=年货&cate=5')
  await expect(titles(page).first()).toBeVisible()
  // Holds the reply to the first character alone; the whole word is answered at once. The older
  // reply thus arrives last and must not replace the newer result.
  const release = await hold(page, 'goods.get_list', ({ keywords }) => keywords === '饼')
  const asked = listen(page, 'goods.get_list')
  // Types one character after another, which produces the two requests compared below. Filling the
  // box in one go would skip the first.
  await page.getByRole('searchbox').pressSequentially('饼铛')
  await expect(page.getByText('没有搜索到相关商品哦~')).toBeVisible()
  await release()
  await expect(page.getByText('没有搜索到相关商品哦~')).toBeVisible()
  expect(asked.map(({ keywords }) => keywords)).toEqual(['饼', '饼铛'])
  // The category from the address still applies while the typed word replaces the title, and the
  // paging starts again at 1.
  expect(asked[1]).toMatchObject({ cate: '5', filter_param: '1', order: '', by: '', page: '1' })

  await page.getByRole('button', { name: '清除' }).click()
  await expect(titles(page).first()).toBeVisible()
})

test('each category shows its goods to the last, whichever came before', async ({ page }) => {
  // The same ten rows answer every page, with ids 1 to 10. Thirty titles therefore need three
  // pages appended, and rows with repeated ids must be kept.
  const list = Array.from({ length: 10 }, (_, i) => ({ id: i + 1, title: '年货', marketprice: '9.00' }))
  await answer(page, 'goods.get_list', { total: 30, list })
  await open(page, 'tabbar/sort')
  // Going on to the next category checks that paging starts afresh and is not left at the end that
  // the previous one reached.
  for (const name of ['蔬菜肉蛋', '海鲜水产', '粮油调味', '全部']) {
    await top(page).getByRole('button', { name, exact: true }).first().click()
    for (const count of [10, 20, 30]) {
      await titles(page).last().scrollIntoViewIfNeeded()
      await expect(titles(page)).toHaveCount(count)
    }
  }
})

test('a column sorts up, down and not at all', async ({ page }) => {
  const asked = listen(page, 'goods.get_list')
  await open(page, 'others/index/goods?id=1')
  // Cuts off the currency sign before converting, so '￥9.00' becomes 9.
  const prices = async () => (await top(page).locator('.price').allTextContents()).map((text) => Number(text.slice(1)))
  // The third tap ends the sorting: `by` turns empty while `order` still names the column.
  for (const by of ['asc', 'desc', '']) {
    await top(page).getByRole('button', { name: '价格' }).click()
    await expect.poll(() => asked.at(-1)).toMatchObject({ order: 'minprice', by })
  }
  await expect(titles(page).first()).toHaveText(/丹东红颜草莓/)
  expect((await prices()).length).toBe(14)
})

test('综合 is lit while nothing else sorts', async ({ page }) => {
  await open(page, 'tabbar/sort')
  const lit = top(page).getByRole('button', { pressed: true })
  await expect(lit).toHaveText('综合')
  // These are the labels expected to be lit; the button tapped is 价格 each time. Two taps sort by
  // price, the third falls back to 综合. As `lit` must match a single button, two lit at once would
  // fail.
  for (const label of ['价格', '价格', '综合']) {
    await top(page).getByRole('button', { name: '价格' }).click()
    await expect(lit).toHaveText(label)
  }
})

test('one finds the way through three levels of categories, and back', async ({ page }) => {
  await open(page, 'tabbar/sort')
  // A name such as 全部 can occur on more than one level, and the last match is the deepest. That is
  // why 全部 after 鲜蛋 leads back to the four goods of 肉禽蛋 and not to all goods.
  const choose = (name: string) => top(page).getByRole('button', { name, exact: true }).last().click()
  await expect(titles(page).first()).toHaveText(/草莓/)
  await choose('蔬菜肉蛋')
  await expect(titles(page).first()).toHaveText(/娃娃菜/)
  await choose('肉禽蛋')
  await expect(titles(page)).toHaveCount(4)
  await choose('鲜蛋')
  await expect(titles(page)).toHaveText(['林间散养土鸡蛋 40枚 无抗生素'])
  await choose('全部')
  await expect(titles(page)).toHaveCount(4)
  await choose('新鲜蔬菜')
  await choose('菌菇')
  await expect(titles(page)).toHaveText(['古田鲜香菇 500g×2'])
  // Opens the list of categories again, to leave for another one from deep inside.
  await top(page).getByRole('button', { name: '展开' }).click()
  await choose('海鲜水产')
  await expect(titles(page).first()).toHaveText(/对虾/)
})
