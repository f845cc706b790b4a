/*
 * Drives the goods pages of the shop in a browser, from the search and the category browser over
 * the choice of an option to the cart and the order form. A test first bends the replies of the
 * server with helpers such as amend, refuse or drop, since they must be in place before the page
 * asks, and then acts through roles and texts. The results are read from the screen, from the
 * address or from the parameters that listen collects. Goods are sought only inside top(page),
 * while short messages such as 添加成功 are sought on the whole page.
 */
import type { Page } from '@playwright/test'
import {
  amend,
  doubleTap,
  drop,
  expect,
  flush,
  labelled,
  linkTo,
  listen,
  members,
  open,
  refuse,
  test,
  top,
} from '../support'

const shirt = 'fshop/goods/goods?id=1110'
/**
 * Without exact, Playwright matches any part of a name and ignores case, so M could also hit other
 * buttons whose name contains that letter.
 */
const button = (page: Page, name: string) => top(page).getByRole('button', { name, exact: true })
const price = (page: Page) => top(page).locator('.head .price b')
const titles = (page: Page) => top(page).getByRole('article').getByRole('heading')

test('from the search box of the home tab to an option, into the cart and on to the order', async ({ page }) => {
  await open(page, 'tabbar/index', members.verified)
  await button(page, '搜索关键词').click()
  const keywords = page.getByPlaceholder('搜索商品')
  await expect(keywords).toBeFocused()
  await keywords.fill('T恤 ')
  await keywords.press('Enter')
  await expect(keywords).not.toBeFocused() // so that the keyboard uncovers the goods
  await expect(titles(page)).toHaveCount(1)
  await titles(page).click()
  await expect(price(page)).toHaveText('￥59.00~￥65.00')
  // The points are worth a tenth of the price: 59.00 to 65.00 gives 5.90 to 6.50. White in 2XL
  // costs 65.00, which narrows the text to 6.50 further down.
  await expect(top(page).getByText('购买赠送价值5.90元~6.50元的F积分')).toBeVisible()
  await expect(top(page).locator('.pictures img')).toBeInViewport({ ratio: 0.9 })
  await button(page, '白色').click()
  await button(page, '2XL').click()
  await expect(top(page).getByText('购买赠送价值6.50元的F积分')).toBeVisible()
  await button(page, '增加').click()

  // Listening must start before the tap. Two quick taps may add the goods only once, and a second
  // request would make the list longer than the one expected entry. The total is 2 because 增加
  // raised the quantity from 1.
  const added = listen(page, 'f_shop.cart.add')
  await doubleTap(button(page, '加入购物车'))
  await expect(page.getByText('添加成功')).toBeVisible()
  await flush(page)
  expect(added).toEqual([{ id: '1110', optionid: '111003', total: '2' }])

  // The badge counts entries and not pieces, so two shirts of one option show as 1. The cart then
  // adds up the pieces: 2 × 65.00 = 130.00.
  await expect(labelled(page, '购物车').locator('.van-badge')).toHaveText('1')
  await labelled(page, '购物车').click()
  await expect(top(page).getByText('已选2件，￥130.00')).toBeVisible()
  await button(page, '结算').click()
  await expect(page).toHaveURL(/fshop\/order\/confirm\?cart=1$/)
})

test('items that form no option buy nothing, and a chosen option keeps its price over a reload', async ({ page }) => {
  await open(page, shirt, members.signed)
  await button(page, '黑色').click()
  await button(page, 'M').click()
  await expect(page.getByText('库存不足')).toBeVisible()
  // The refused size is released while black stays chosen, which is why 2XL alone completes an
  // option in the next step.
  await expect(button(page, 'M')).toHaveAttribute('aria-pressed', 'false')

  await button(page, '2XL').click()
  await expect(price(page)).toHaveText('￥65.00')
  await button(page, '雾蓝').click() // not made in this size
  await expect(price(page)).toHaveText('￥59.00~￥65.00')
  await button(page, '立即购买').click()
  await expect(page.getByText('请选择商品规格')).toBeVisible()

  // Only the colour is tapped again. 2XL has stayed chosen through the failed combination, so
  // black leads straight to option 111007.
  await button(page, '黑色').click()
  await button(page, '立即购买').click()
  await expect(page).toHaveURL(/confirm\?goodsid=1110&optionid=111007&total=1$/)
  // The new price must be in place before going back. A single 66.00 instead of a range then
  // proves two things: the options were loaded anew, and black in 2XL is still chosen.
  await amend(page, 'f_shop.goods.picker', ({ options }) => (options[7].start_price = '66.00'))
  await page.goBack()
  await expect(price(page)).toHaveText('￥66.00')
})

test('a typed quantity is brought within the limits, and comes down to the stock of an option', async ({ page }) => {
  await amend(page, 'f_shop.goods.get_detail', ({ detail }) => Object.assign(detail, { minbuy: 2, max_buy: 5 }))
  await amend(page, 'f_shop.goods.picker', ({ options }) => (options[0].stock = 3))
  await open(page, shirt, members.signed)
  await labelled(page, '数量').click()
  const field = page.getByRole('textbox', { name: '输入数量' })
  // An empty field counts as too little and becomes the minimum of 2. From 8a the 8 is read, which
  // is above 5 and is cut to 5.
  for (const [typed, message, corrected] of [
    ['', '最少可选2件', '2'],
    ['8a', '最多可选5件', '5'],
  ] as const) {
    await field.fill(typed)
    await expect(page.getByText(message)).toBeVisible()
    await expect(field).toHaveValue(corrected)
  }
  await button(page, '取消').click()
  // 取消 does not take the quantity back to what it was before the typing; the corrected 5 stays.
  await expect(labelled(page, '数量')).toHaveText('5')
  await button(page, '白色').click()
  await button(page, 'M').click()
  // White in M is options[0], whose stock was set to 3 above, so the 5 comes down to 3 although
  // the limit per purchase would allow it.
  await expect(labelled(page, '数量')).toHaveText('3')
})

test('a visitor sees no options and is asked to log in; goods that are sold out say so', async ({ page }) => {
  await open(page, `${shirt}&mid=7`)
  await button(page, '加入购物车').click()
  await expect(page.getByText('您当前还未登录,去登录？')).toBeVisible()
  await expect(top(page).getByRole('group')).toHaveCount(0)
  // The mid of the address has to outlive the page, so it is looked up in the storage. Only the
  // presence of the 7 is checked, not the form in which it is kept.
  expect(await page.evaluate(() => localStorage.getItem('DadMid'))).toContain('7')

  await open(page, 'fshop/goods/goods?id=1027')
  await expect(button(page, '商品库存不足')).toBeDisabled()
  await expect(button(page, '立即购买')).toHaveCount(0)
})

test('options that failed to load say why, and load at a tap', async ({ page }) => {
  // Each failure lasts for one request. The first load is refused with a reason, 重新加载 loses its
  // reply, and the tap on 立即购买 starts a third load that succeeds.
  await refuse(page, 'f_shop.goods.picker', '规格维护中', 1)
  await open(page, shirt, members.signed)
  await expect(top(page).getByText('规格维护中')).toBeVisible()
  await drop(page, 'f_shop.goods.picker', 1)
  await button(page, '重新加载').click()
  await expect(top(page).getByText('网络不给力，请稍后再试')).toBeVisible()
  await button(page, '立即购买').click()
  await expect(top(page).getByRole('group', { name: '颜色' })).toBeVisible()
})

test('back closes the unfolded categories, and only then the shop', async ({ page }) => {
  await open(page, 'fshop/index')
  await (await linkTo(page, 'fshop/goods/sort')).click()
  await button(page, '展开').click()
  const unfolded = top(page).getByText('全部分类')
  await expect(unfolded).toBeVisible()
  // The first step back only folds the categories and must leave the address alone; the second one
  // leaves the screen.
  await page.goBack()
  await expect(unfolded).toBeHidden()
  await expect(page).toHaveURL(/goods\/sort/)
  await page.goBack()
  await expect(page).toHaveURL(/fshop\/index/)
})

test('the category browser sends category and sort, and lists goods also without its tree', async ({ page }) => {
  const asked = listen(page, 'f_shop.goods.get_list')
  await open(page, 'fshop/goods/sort')
  await button(page, '展开').click()
  await button(page, '海鲜水产').click()
  await expect(top(page).getByText('全部分类')).toBeHidden()
  await button(page, '价格').click()
  // Waiting for the sorted goods ensures that the last request has been made before asked is read.
  // Earlier entries come from the opening and from the choice of the category, hence at(-1).
  await expect(titles(page).first()).toHaveText(/生蚝/)
  expect(asked.at(-1)).toEqual({ page: '1', keywords: '', cate: '3', order: 'start_price', by: 'asc' })

  // This refusal has no count, so it still holds when the page loads again. The goods must appear
  // without the tree and without a message about the network.
  await refuse(page, 'f_shop.goods.get_category')
  await page.reload()
  await expect(titles(page).first()).toHaveText(/蓝莓/)
  await expect(page.getByText('网络不给力')).toHaveCount(0)
})
