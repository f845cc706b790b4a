/*
 * Covers the reading screens, articles and notices, with and without working replies for
 * categories and details. The lists are compared as a whole, and replies are held or refused to
 * show that a screen keeps the right rows, a usable title and a way back.
 */
import { answer, expect, hold, open, refuse, test, top } from '../support'

test('articles follow category and keyword, and a late reply never fills a newer search', async ({ page }) => {
  const rows = top(page).getByRole('listitem')
  await open(page, 'article/sort?id=2')
  await expect(top(page).getByRole('heading', { name: '厨房灵感' })).toBeVisible()
  // An array given to toHaveText checks number and order of the rows as well as their texts.
  await expect(rows).toHaveText([/新米/, /早餐/])
  await top(page).getByRole('button', { name: '全部文章' }).click()

  // Only the reply to 茶 is held, so the newer search for 蟹 is answered first. If the late reply
  // then replaced the rows, the click on 大闸蟹 after the release would find nothing.
  const release = await hold(page, 'article.get_list', ({ keyword }) => keyword === '茶')
  await top(page).getByRole('searchbox').fill('茶')
  await top(page).getByRole('searchbox').fill('蟹')
  await expect(rows).toHaveText([/大闸蟹/])
  await release()
  await rows.getByText('大闸蟹').click()
  await expect(top(page).getByText('匿名')).toBeVisible()
  await expect(top(page).getByText('脐部饱满')).toBeVisible()
})

test('without categories both lists show all articles, and a refused article keeps its way back', async ({ page }) => {
  await refuse(page, 'article.get_category')
  await open(page, 'article/sort?id=2')
  await expect(top(page).getByRole('listitem')).toHaveCount(8)
  // Here the call succeeds but gives false in place of a list; the screen has to treat this like
  // the refusal above and show all 8 articles.
  await answer(page, 'article.get_category', { list: false })
  await open(page, 'article/list?id=2')
  await expect(top(page).getByRole('heading', { name: '文章列表' })).toBeVisible()
  await expect(top(page).getByRole('listitem')).toHaveCount(8)

  await refuse(page, 'article.get_detail', '文章不存在')
  await top(page).getByText('大闸蟹').click()
  await expect(top(page).getByText('暂无文章详情')).toBeVisible()
  await top(page).getByRole('button', { name: '返回' }).click()
  await expect(top(page).getByRole('heading', { name: '文章列表' })).toBeVisible()
})

test.describe(() => {
  // The expected 09:30 is a local time, so the zone is fixed for this test whatever the machine
  // uses. The describe block exists to limit the setting to it.
  test.use({ timezoneId: 'Asia/Shanghai' })

  test('a notice opens its link where it has one, else its own text with the local time', async ({ page }) => {
    await open(page, 'notice/list')
    await top(page).getByText('元旦期间物流安排通知').click()
    await expect(top(page).getByText('发布时间：2026-12-20 09:30')).toBeVisible()
    await page.goBack()
    await top(page).getByText('苹果手机安装说明').click()
    await expect(top(page).getByRole('heading', { name: '安装手册' })).toBeVisible()
    await expect(top(page).getByText('发布时间')).toBeHidden()
  })
})
