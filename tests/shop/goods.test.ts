import {
  amend,
  comeBack,
  drop,
  expect,
  flush,
  hold,
  labelled,
  listen,
  members,
  open,
  refuse,
  test,
  top,
  watchShifts,
} from '../support'

const shirt = 'goods/goods?id=1110'

test('a shared link can be loaded again where its first request got lost, and leads home where it was refused', async ({
  page,
}) => {
  const answer = (name: string) => page.getByRole('button', { name, exact: true }).click()
  await drop(page, 'goods.detail.getdetail', 1)
  await open(page, `${shirt}&mid=7`)
  await answer('重新加载')
  await expect(top(page).getByRole('button', { name: '立即购买' })).toBeVisible()
  await expect(page).toHaveURL(/mid=7$/)
  await refuse(page, 'goods.detail.getdetail', '商品已下架')
  await page.reload()
  await answer('确认')
  await expect(top(page).getByRole('heading', { name: '首页' })).toBeVisible()
})

test('what shows is what is bought, also after a combination that is not made, and after a look elsewhere', async ({
  page,
}) => {
  await open(page, shirt, members.verified)
  const screen = top(page)
  await screen.getByRole('button', { name: '立即购买' }).click()
  const sheet = screen.getByRole('dialog')
  const pick = (name: string) => sheet.getByRole('button', { name, exact: true }).click()
  const buy = () => sheet.getByRole('button', { name: '确认' }).click()

  await pick('黑色')
  await pick('M')
  await expect(page.getByText('当前所选规格库存不足')).toBeVisible()
  await buy()
  await expect(page.getByText('请选择商品规格')).toBeVisible()

  await pick('2XL')
  await expect(sheet.getByText('￥65.00')).toBeVisible()
  await pick('雾蓝') // not made in this size
  await buy()
  await expect(page.getByText('请选择商品规格')).toBeVisible()

  await pick('黑色')
  const stock = await sheet.getByText('库存').textContent()
  await buy()
  await expect(top(page).getByText('黑色+2XL')).toBeVisible()
  await page.goBack()
  await expect(screen.getByRole('button', { name: '选择规格 已选：黑色+2XL' })).toBeVisible()
  await screen.getByRole('button', { name: '立即购买' }).click()
  await expect(sheet.getByText('￥65.00')).toBeVisible()
  await expect(sheet.getByText('库存')).toHaveText(stock!)
})

test('a sale that begins while the member chooses changes the price, not the choice', async ({ page }) => {
  let began = false
  const starttime = Math.ceil(Date.now() / 1000) + 600
  await page.clock.install()
  await page.route(/goods\.(detail\.getdetail|picker)$/, async (route) => {
    const response = await route.fetch()
    const { status, result } = await response.json()
    const options = result.options?.map(({ id }: { id: number }) => ({ optionid: id, price: '39.00', total: 5 }))
    const sale = { status: began ? 0 : 1, starttime, endtime: starttime + 3600, price: '39.00', total: 5, options }
    await route.fulfill({ json: { status, result: { ...result, seckillinfo: sale } } })
  })
  await open(page, shirt, members.verified)
  await top(page).getByRole('button', { name: '立即购买' }).click()
  const sheet = top(page).getByRole('dialog')
  await sheet.getByRole('button', { name: '黑色' }).click()
  await sheet.getByRole('button', { name: '2XL' }).click()
  await expect(sheet.getByText('￥65.00')).toBeVisible()

  began = true
  await page.clock.fastForward('10:00')
  await expect(sheet.getByText('￥39.00')).toBeVisible()
  await sheet.getByRole('button', { name: '确认' }).click()
  await expect(top(page).getByText('黑色+2XL')).toBeVisible()
})

test('a seckill begins for whoever waited, though the server is behind the phone and a reply gets lost', async ({
  page,
}) => {
  const loads = listen(page, 'goods.detail.getdetail')
  const starttime = Math.ceil(Date.now() / 1000) + 600
  const seckillinfo = { status: 1, starttime, endtime: starttime + 3600, price: '39.00' }
  await page.clock.install()
  await amend(page, 'goods.detail.getdetail', (result) => Object.assign(result, { seckillinfo }))
  await open(page, shirt, members.verified)
  await top(page).getByRole('button', { name: '立即购买' }).click()
  await top(page).getByRole('button', { name: '增加' }).click()
  const asksAfter = async (seconds: number, count: number) => {
    await page.clock.fastForward(seconds * 1000)
    await expect.poll(() => loads.length).toBe(count)
    await flush(page)
  }

  await asksAfter(600, 2)
  await drop(page, 'goods.detail.getdetail', 1)
  await asksAfter(1, 3)
  await expect(top(page).getByRole('dialog').getByText('2', { exact: true })).toBeVisible()
  seckillinfo.status = 0
  await asksAfter(2, 4)
  await expect(top(page).getByText('距离秒杀结束')).toBeVisible()
  await asksAfter(60, 4)
})

test('nothing is bought before the variants have come, and a refusal leaves the way to ask again', async ({ page }) => {
  await page.route('**/*goods.picker', (route) => route.abort(), { times: 1 })
  await open(page, shirt, members.verified)
  await top(page).getByRole('button', { name: '立即购买' }).click()
  await expect(page.locator('.van-toast')).toContainText('网络不给力')
  await refuse(page, 'goods.picker', '商品正在更新', 1)
  await top(page).getByRole('button', { name: '确认' }).click()
  await expect(top(page).getByText('商品正在更新')).toBeVisible()
  await top(page).getByRole('button', { name: '重新加载' }).click()
  await expect(top(page).getByRole('group', { name: '颜色' })).toBeVisible()
  await top(page).getByRole('button', { name: '确认' }).click()
  await expect(page.getByText('请选择商品规格')).toBeVisible()
})

test('a visitor who buys logs in first and is back at the goods', async ({ page }) => {
  await open(page, shirt)
  await top(page).getByRole('button', { name: '立即购买' }).click()
  await top(page).getByRole('button', { name: '去登录' }).click()
  await top(page).getByPlaceholder('输入手机号').fill(members.verified)
  await top(page).getByPlaceholder('输入密码').fill('123456')
  await top(page).getByRole('button', { name: '登录', exact: true }).click()
  await expect(top(page).getByText('260g重磅纯棉短袖T恤').first()).toBeVisible()
  await top(page).getByRole('button', { name: '立即购买' }).click()
  await expect(top(page).getByRole('group', { name: '颜色' })).toBeVisible()
})

test('quantities stay within the limits, and the cart count follows', async ({ page }) => {
  await open(page, 'goods/goods?id=1101', members.verified) // two for each member
  const screen = top(page)
  await screen.getByRole('button', { name: '加入购物车' }).click()
  await screen.getByRole('button', { name: '减少' }).click()
  await expect(page.getByText('最少可选1件')).toBeVisible()
  await screen.getByRole('button', { name: '增加' }).click()
  await screen.getByRole('button', { name: '增加' }).click()
  await expect(page.getByText('最多可选2件')).toBeVisible()
  await screen.getByRole('dialog').getByRole('button', { name: '确认' }).dblclick()
  await expect(page.getByText('添加成功')).toBeVisible()
  expect(await page.evaluate(() => localStorage.getItem('UserCarts'))).toBe('2')
})

for (const [screen, route, stock, sheet] of [
  ['goods/goods?id=1002', 'goods.detail.getdetail', 'goods.total', '立即购买'],
  ['fshop/goods/goods?id=1002', 'f_shop.goods.get_detail', 'detail.stock', ''],
  ['pingou/exchange/goods?id=1010', 'groupbuy.goods.dh_get_detail', 'detail.stock', ''],
  ['pingou/contribute/goods?id=1003', 'groupbuy.goods.get_detail', 'detail.goods_stock', '立即购买'],
  ['pointsmall/goods/goods?id=1002', 'creditshop.detail.uni', 'goods.total', '立即购买'],
] as const)
  test(`the chosen quantity outlasts a reload, within what is left by then: ${screen}`, async ({ page }) => {
    let left = 9
    await amend(page, route, (result) => {
      const [record, field] = stock.split('.')
      Object.assign(result[record!], { [field!]: left, minbuy: 2, maxbuy: 0, max_buy: 0, usermaxbuy: 0, hasoption: 0 })
    })
    await open(page, screen, members.signed)
    if (sheet) await top(page).getByRole('button', { name: sheet }).click()
    const quantity = labelled(page, '数量')
    const shown = () => quantity.evaluate((field) => (field as HTMLInputElement).value || field.textContent)
    await expect.poll(shown).toBe('2')
    for (const _ of [3, 4, 5]) await top(page).getByRole('button', { name: '增加' }).click()
    for (const [stock, kept] of [
      [9, '5'],
      [3, '3'],
      [1, '2'], // the least, which the server then refuses
    ] as const) {
      left = stock
      const reloaded = page.waitForResponse((response) => response.url().endsWith(route))
      await comeBack(page)
      await reloaded
      await flush(page)
      await expect.poll(shown).toBe(kept)
    }
  })

for (const [screen, picker, cart, add] of [
  [shirt, 'goods.picker', 'member.cart.add', '确认'],
  [`fshop/${shirt}`, 'f_shop.goods.picker', 'f_shop.cart.add', '加入购物车'],
] as const)
  test(`a cart refused because the variant has sold out leaves the quantity for another: ${screen}`, async ({
    page,
  }) => {
    const tap = (name: string) => top(page).getByRole('button', { name, exact: true }).click()
    await open(page, screen, members.signed)
    if (screen === shirt) await tap('加入购物车')
    for (const name of ['黑色', '2XL', '增加', '增加']) await tap(name)
    await amend(page, picker, ({ options }) => (options[7].stock = 0))
    await refuse(page, cart, '库存不足')
    const reloaded = page.waitForResponse(/goods\.picker$/)
    await tap(add)
    await reloaded
    await tap(add) // by now the screen knows that nothing is left
    await flush(page)
    await tap('白色')
    await expect(labelled(page, '数量').or(labelled(page, '选择数量'))).toHaveText('3')
  })

test('a gift counts once it is confirmed, and a favourite once the server agrees', async ({ page }) => {
  await open(page, 'goods/goods?id=1034', members.verified)
  const screen = top(page)
  const gifts = screen.getByRole('dialog').filter({ hasText: '赠品选择' })
  await screen.getByText('选择赠品').click()
  await gifts.getByText('天然竹盐').click()
  await gifts.locator('.van-popup__close-icon').click()
  await expect(screen.getByText('选择赠品')).toBeVisible()
  await screen.getByRole('button', { name: '立即购买' }).click()
  await screen.getByRole('button', { name: '确认' }).click()
  await expect(page.getByText('请先选择赠品')).toBeVisible()
  await gifts.getByText('天然竹盐').click()
  await gifts.getByRole('button', { name: '确定' }).click()
  await screen.getByRole('button', { name: '确认' }).click()
  await expect(screen.getByText('天然竹盐')).toBeVisible()
  await expect(screen.getByRole('button', { name: '提交订单' })).toBeVisible()

  await refuse(page, 'member.favorite.toggle', '收藏已满')
  await page.goBack()
  const favorite = screen.getByRole('button', { name: '收藏' })
  await favorite.click()
  await expect(page.getByText('收藏已满')).toBeVisible()
  await expect(favorite).toHaveAttribute('aria-pressed', 'false')
})

test('the description does not wait for the reviews, and nothing in view moves when they come', async ({ page }) => {
  const release = await hold(page, 'goods.detail.get_comments')
  const shifts = await watchShifts(page)
  await open(page, 'goods/goods?id=1003', members.signed)
  await expect(top(page).getByText('购买须知')).toBeAttached()
  await release()
  await expect(top(page).getByText('商品评价')).toBeVisible()
  // An icon may settle by a hair when its font comes.
  expect((await shifts()).filter((share) => share > 0.0001)).toEqual([])
})

test('an empty first picture leaves the others, and share data is asked for once', async ({ page }) => {
  const shared = listen(page, 'goods.detail.share')
  await amend(page, 'goods.detail.getdetail', ({ thumbs }) => (thumbs[0] = ''))
  await open(page, 'goods/goods?id=1003')
  await expect(top(page).getByText('1/3')).toBeVisible()
  await top(page).getByText('商品评价').click()
  await expect(top(page).getByRole('heading', { name: '用户评价' })).toBeVisible()
  await page.goBack()
  await flush(page)
  expect(shared).toEqual([{ id: '1003' }])
})

test('"nothing" in any spelling shows no offer that is not there, and hides none that is', async ({ page }) => {
  const nothing = { seckillinfo: [], level: [], enoughs: false, gifts: false, coupons: null, merch_set: [] }
  await amend(page, 'goods.detail.getdetail', (result) => Object.assign(result, nothing))
  await open(page, shirt, members.signed)
  await expect(top(page).getByText('全场满￥99包邮')).toBeVisible()
  await expect(top(page).getByText(/秒杀|折优惠|赠品|领券/)).toHaveCount(0)
})
