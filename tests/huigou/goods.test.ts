/*
 * Follows huigou goods from the categories to the cart and the order form, with attention to
 * values that change on the way. Held and dropped replies create the moments in which an old
 * number could remain: a cart still being updated, and a seckill that ends while the sheet is
 * open.
 */
import type { Page } from '@playwright/test'
import { amend, drop, expect, hold, labelled, listen, members, open, test, top } from '../support'

const button = (page: Page, name: string) => top(page).getByRole('button', { name, exact: true })

test('from the categories to dezo goods, into the cart, and back to the goods by their picture', async ({ page }) => {
  const added = listen(page, 'member.cart.add')
  await open(page, 'huigou/goods/sort', members.verified)
  await button(page, '母婴玩具').click()
  await top(page).getByText('宽口径防胀气奶瓶').click()
  await expect(top(page).getByText('预计：可获得7.12价值红积分或者4.45价值F积分')).toBeVisible()

  await button(page, '加入购物车').click()
  const sheet = top(page).getByRole('dialog')
  await expect(sheet.getByRole('button', { name: '240ml' })).toHaveAttribute('aria-pressed', 'false')
  await sheet.getByRole('button', { name: '330ml' }).click()
  // The page behind the sheet has a button of the same name, so this one is sought inside the
  // dialog.
  await sheet.getByRole('button', { name: '加入购物车' }).click()
  await expect(page.getByText('添加成功')).toBeVisible()
  // Comparing the list of keys also fixes their order and rules out further parameters.
  expect(Object.keys(added[0]!)).toEqual(['id', 'optionid', 'total', 'diyformdata'])

  await expect(labelled(page, '购物车').locator('.van-badge')).toHaveText('1')
  await labelled(page, '购物车').click()
  await expect(top(page).getByText('已选1件，￥101.00')).toBeVisible()
  await top(page).getByRole('listitem').locator('img').click()
  await expect(page).toHaveURL(new RegExp(`huigou/goods/goods\\?id=${added[0]!.id}$`))
})

test('what was still changing as the member left the cart counts on the home', async ({ page }) => {
  await open(page, 'huigou/cart', members.signed)
  const release = await hold(page, 'member.cart.update')
  await top(page).getByRole('listitem').first().getByRole('button', { name: '增加' }).click()
  await page.goto('/#/pages/huigou/index')
  const cart = top(page).getByRole('button', { name: '购物车' })
  // The update is still held, so the home first shows the old count of 7. It has to follow with 8
  // once the reply comes, without another visit.
  await expect(cart).toContainText('7')
  await release()
  await expect(cart).toContainText('8')
})

test('a seckill that has ended leaves no price in the sheet, also while the new prices fail to come', async ({
  page,
}) => {
  // The end is given in whole seconds and rounded up, so it lies between 600 and 601 seconds
  // ahead.
  const endtime = Math.ceil(Date.now() / 1000) + 600
  let seckillinfo: object | false = {
    status: 0,
    endtime,
    price: '9.90',
    total: 5,
    options: [{ optionid: 111000, price: '9.90', total: 5 }],
  }
  await page.clock.install()
  // The callback reads the variable afresh for each reply. Setting seckillinfo to false later
  // therefore changes both routes without a new amend.
  for (const route of ['goods.detail.getdetail', 'goods.picker'])
    await amend(page, route, (result) => Object.assign(result, { seckillinfo }))
  await open(page, 'huigou/goods/goods?id=1110', members.verified)
  await button(page, '立即购买').click()
  const sheet = top(page).getByRole('dialog')
  await button(page, '白色').click()
  await button(page, 'M').click()
  await expect(sheet.getByText('￥9.90')).toBeVisible()

  seckillinfo = false
  await drop(page, 'goods.picker', 1)
  // A jump of 605 seconds passes the end in any case. The reload of the prices that follows is the
  // one request dropped above, so the old 9.90 has to vanish without a new price to replace it.
  await page.clock.fastForward('10:05')
  await expect(page.getByText('网络不给力')).toBeVisible()
  await expect(top(page).getByText('￥9.90')).toHaveCount(0)
  // The first tap only fetches the missing prices and shows 59.00. It takes a second one to go on
  // to the order, so nobody buys at a price not seen before.
  await sheet.getByRole('button', { name: '立即购买' }).click()
  await expect(sheet.getByText('￥59.00', { exact: true })).toBeVisible()
  await sheet.getByRole('button', { name: '立即购买' }).click()
  await expect(page).toHaveURL(/huigou\/order\/confirm\?goodsid=1110&optionid=111000&total=1$/)
})
