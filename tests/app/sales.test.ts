/*
 * Plays sales whose start the phone awaits while the server still calls them closed, loses its
 * replies or refuses, and counts how often the application asks again. The replies are amended
 * from objects that the tests change midway, and the installed clock moves the countdowns without
 * real waiting.
 */
import { advance, amend, button, drop, expect, flush, listen, members, open, refuse, test, top } from '../support'

const route = 'auction.get_session_list'

test('each sale is seen to begin, though the server is behind the phone and replies get lost', async ({ page }) => {
  const loads = listen(page, route)
  await page.clock.install()
  const sessions = [
    { id: 1, title: '早场', status_type: 1, lefttime: 60 },
    { id: 2, title: '晚场', status_type: 1, lefttime: 60 },
  ]
  await amend(page, route, (result) => Object.assign(result, { list: sessions, coin_session_list: false, is_sub: 0 }))
  await open(page, 'bid/bid', members.signed)
  const running = top(page).getByRole('button', { name: '进行中' })
  const offer = top(page).getByRole('button', { name: '点击重试' })
  const asksAfter = async (seconds: number, count: number) => {
    await advance(page, seconds * 1000)
    await expect.poll(() => loads.length).toBe(count)
    await flush(page)
  }
  await expect(top(page).getByRole('timer')).toHaveCount(2)

  // Both countdowns end, but only the first sale has begun by the server's word; the second still
  // has to be asked for.
  for (const session of sessions) session.lefttime = 0
  sessions[0]!.status_type = 3
  await asksAfter(60, 2)
  await expect(running).toHaveCount(1)
  // Six lost replies and one refusal cover the seven waits below, which bring the count from 2 to
  // 9; only then does the offer to retry appear.
  await drop(page, route, 6)
  await refuse(page, route, '系统繁忙', 1)
  for (const [i, seconds] of [1, 2, 3, 5, 8, 13, 21].entries()) {
    await expect(offer).toBeHidden()
    await asksAfter(seconds * 1.5, 3 + i) // a wait may be half longer
  }
  await expect(running).toHaveCount(1)
  sessions[1]!.status_type = 3
  await offer.click()
  await expect(running).toHaveCount(2)
  await expect(offer).toBeHidden()
  await asksAfter(60, 10)
})

test('whoever opens a sale in its last second sees it begin, and one that never does is not asked for without end', async ({
  page,
}) => {
  const goods = 'groupbuy.session.get_session_goods_detail'
  const loads = listen(page, goods)
  await page.clock.install()
  // left_time is a moment in seconds, here three before the page's own clock, unlike lefttime
  // above, which counts the seconds that remain.
  const justPassed = async () => (await page.evaluate(() => Math.floor(Date.now() / 1000))) - 3
  const sale = { open_status: 1, open_status_name: '未开始', left_time: await justPassed() }
  await amend(page, goods, ({ detail }) => Object.assign(detail, sale))
  await open(page, 'pingou/goods/goods?id=1001&playid=1', members.signed)
  await expect(button(page, '活动未开始')).toBeVisible()
  await expect(top(page).getByText('距离开售时间')).toBeHidden()
  for (const seconds of [1, 1, 2, 3, 5, 8, 13, 21, 60, 60]) {
    await page.clock.runFor(seconds * 1000)
    await flush(page)
  }
  // One load on opening and eight later ones: within the 174 seconds that pass, the application
  // gives up.
  expect(loads).toHaveLength(9)

  sale.left_time = await justPassed()
  await page.reload()
  await expect(button(page, '活动未开始')).toBeVisible()
  sale.open_status = 2
  await page.clock.runFor(1000)
  await expect(top(page).getByRole('button', { name: '人团）' })).toBeVisible()
})
