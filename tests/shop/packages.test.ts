/*
 * Walks through the shop's package, review and gift pages in a browser and compares what they show
 * with what they ask the server for. Listeners and replaced answers are set before a page is
 * opened, because its first requests already leave while it loads. The arrays that listen returns
 * keep filling as requests go out, so their length and fields can be checked at a later step.
 */
import { answer, expect, listen, members, open, test, top } from '../support'

test('a package is bought with a variant for each of its goods, at the price that it showed', async ({ page }) => {
  const button = (name: string) => top(page).getByRole('button', { name, exact: true })
  const asked = listen(page, 'goods.package.option')
  await open(page, 'goods/goods?id=1110', members.signed)
  await top(page).getByText('优惠套餐').click()
  await top(page).getByText('周末出游穿搭套装').click()
  await expect(top(page).getByText('套餐价格： ￥277.60')).toBeVisible()

  // Each round starts with a purchase that must be refused while one of the goods still lacks a
  // variant. A chosen variant takes the place of 请选择规格 on its button, so first() moves on to the
  // next of the goods.
  for (const variant of ['白色+L', '雾蓝+M', '29']) {
    await button('立即购买').click()
    await expect(page.getByText('请先选择规格')).toBeVisible()
    await top(page).getByRole('button', { name: '请选择规格' }).first().click()
    await button(variant).click()
    await button('确定').click()
  }
  // A variant that is marked but not confirmed changes nothing.
  await top(page).getByRole('button', { name: '白色+L' }).first().click()
  await expect(top(page).getByRole('dialog').getByRole('button', { name: '白色+L' })).toHaveAttribute(
    'aria-pressed',
    'true',
  )
  await button('黑色+L').click()
  // This closes the dialog and not the page, where 立即购买 is tapped next.
  await page.goBack()
  expect(asked).toHaveLength(3)

  await button('立即购买').click()
  await expect(top(page).getByText('套餐优惠')).toBeVisible()
  await expect(top(page).locator('.option')).toHaveText(['白色+L', '雾蓝+M', '29'])
  await button('提交订单').click()
  await expect(page).toHaveURL(/pay\/pay\?id=\d+&meal=1$/)
  await expect(top(page).getByText('277.60').first()).toBeVisible()
})

test('a package without goods offers nothing to buy', async ({ page }) => {
  await answer(page, 'goods.package.getdetail', { list: false })
  await open(page, 'goods/detail?id=1')
  await expect(top(page).getByText('还没有商品套餐详情')).toBeVisible()
  await expect(top(page).getByText('立即购买')).toHaveCount(0)
})

test('reviews come page by page, without the follow-ups that are still being checked', async ({ page }) => {
  const asked = listen(page, 'goods.detail.get_comment_list')
  await open(page, 'goods/goods?id=1003')
  await top(page).getByText('商品评价').click()
  const reviews = top(page).getByRole('article')
  await expect(reviews.nth(1)).toContainText(/用户追加评价：家里人都很满意.*掌柜回复：谢谢支持/)
  await expect(reviews.nth(3)).toContainText('掌柜回复：抱歉让您久等了')
  // The line before has waited for this review's text, so the absence is not that of an unloaded
  // article.
  await expect(reviews.nth(3)).not.toContainText('用户追加评价')
  // The scroll is repeated with the check, since one scroll may come before the list can grow. A
  // page asked for twice, as in 1, 2, 2, would never match again and fails the test.
  await expect(async () => {
    await top(page)
      .locator('.scroller')
      .evaluate((scroller) => scroller.scrollTo(0, scroller.scrollHeight))
    expect(asked.map(({ page }) => page)).toEqual(['1', '2'])
  }).toPass()
})

test('a gift that is sold out says so, and still opens its goods', async ({ page }) => {
  await answer(page, 'goods.getgift', { list: [{ goodsid: 1027, title: '龙虾', total: '0', marketprice: '118.00' }] })
  await open(page, 'goods/giveaway?id=1')
  await top(page)
    .getByRole('heading', { name: /售罄\s*龙虾/ })
    .click()
  await expect(page).toHaveURL(/goods\/goods\?id=1027$/)
})
