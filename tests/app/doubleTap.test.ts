/*
 * Checks that the second tap of a double tap does nothing to what the first one brought up, while
 * a first tap and quick taps on one key still count. expectSecondTapIgnored carries most tests:
 * the caller names the target and what to wait for, and it fails if the second tap arrives inside
 * #app. Taps are sent to coordinates, because the point is what lies there by then, not the
 * element that was there before.
 */
import type { Locator, Page } from '@playwright/test'
import { enterAmount, expect, flush, hold, listen, members, open, pressKeys, test, top } from '../support'

/** The guard's window is an animation. Slowed down, it outlasts any delay between two taps on a busy machine. */
async function setAnimationSpeed(page: Page, playbackRate: number) {
  // CDP sessions exist only for Chromium, so these tests are bound to it.
  const session = await page.context().newCDPSession(page)
  await session.send('Animation.setPlaybackRate', { playbackRate })
}

/** Taps a spot, waits for what the tap does, and taps the same spot again: the second tap must reach no screen. */
async function expectSecondTapIgnored(target: Locator, afterFirstTap: () => Promise<unknown>) {
  const page = target.page()
  // A trial tap scrolls the target into view and waits until it is stable and can be hit, without
  // tapping, so the box measured next is where the finger will land.
  await target.tap({ trial: true })
  const { x, y, width, height } = (await target.boundingBox())!
  const tap = () => page.touchscreen.tap(x + width / 2, y + height / 2)
  // At 0.02 an animation takes fifty times as long: 100 ms become 5 s. The speed is not set back,
  // so it holds for the rest of the test.
  await setAnimationSpeed(page, 0.02)
  await tap()
  await afterFirstTap()
  // The listeners come after the first tap has done its work, or they would record that tap's own
  // events. They listen in the capture phase, so a handler deeper in the page can not hide an
  // event by stopping it.
  const reached = await page.evaluateHandle(() => {
    const events: string[] = []
    for (const type of ['touchend', 'click'])
      document.getElementById('app')!.addEventListener(type, () => events.push(type), true)
    return events
  })
  await tap()
  // An empty list proves something only after the tap's events have had their chance to arrive.
  await flush(page)
  expect(await reached.jsonValue()).toEqual([])
}

const button = (page: Page, name: string) => top(page).getByRole('button', { name, exact: true })

test('a double tap on the key that closes the amount keyboard withdraws nothing', async ({ page }) => {
  await open(page, 'credit/withdraw', members.signed)
  await page.getByLabel('提现金额').click()
  await pressKeys(page, '100')
  await expectSecondTapIgnored(button(page, '确定'), () => expect(page.locator('.van-overlay:visible')).toHaveCount(0))
  await expect(button(page, '确认提现')).toBeEnabled()
})

test('a double tap does not answer the question that it opens', async ({ page }) => {
  await open(page, 'fuel/gift', members.signed)
  await page.getByLabel('转赠用户').fill(members.verified)
  await enterAmount(page, '转赠数量', '10')
  const question = page.getByText('您确认转赠燃料吗？')
  await expectSecondTapIgnored(button(page, '确认转赠'), () => expect(question).toBeVisible())
  await expect(question).toBeVisible()
})

test('a double tap leaves the password popup alone, and quick taps on one key all count', async ({ page }) => {
  const exchanges = listen(page, 'member.fuel.credit1_to_fuel')
  await open(page, 'fuel/exchange', members.signed)
  await page.getByPlaceholder('请输入兑换数量').fill('10')
  await expect(page.getByText('实际到账燃料')).toBeVisible()
  await expectSecondTapIgnored(button(page, '确认兑换'), () => expect(button(page, '忘记密码?')).toBeVisible())

  const { x, y } = (await button(page, '7').boundingBox())!
  // Bare coordinates spare the waiting that a locator does, which keeps the taps quick. Six sevens
  // complete the password, so a single swallowed tap would leave the request unsent.
  for (let digit = 0; digit < 6; digit++) await page.touchscreen.tap(x + 10, y + 10)
  await expect.poll(() => exchanges).toMatchObject([{ pay_pwd: '777777' }])
})

test('a double tap on the back button closes one screen', async ({ page }) => {
  await open(page, 'fuel/gift', members.signed)
  await page.getByText('查看转赠明细').click()
  await expect(top(page).getByRole('tab', { name: '接收方' })).toBeVisible() // the screen now has its own title bar
  await expectSecondTapIgnored(button(page, '返回'), () => expect(page.locator('.screen')).toHaveCount(1))
  // Had the second tap gone through, the member would have left this screen too.
  await expect(page).toHaveURL(/fuel\/gift$/)
})

test('a double tap does not reach the screen that it opens through the fading white mask', async ({ page }) => {
  await open(page, 'fuel/fuel', members.signed)
  await expectSecondTapIgnored(top(page).getByText('转赠', { exact: true }), async () => {
    await expect(page).toHaveURL(/fuel\/gift$/)
    // This class is on the mask while it fades, so the second tap is sent with the mask still
    // there.
    await expect(top(page).locator('.hide-load-leave-to')).toBeAttached()
  })
})

test('a first tap passes the white mask while it fades', async ({ page }) => {
  const release = await hold(page, 'auction.fuel.detail')
  await open(page, 'fuel/gift', members.signed)
  // Must be in place before the reply is released, since the fade begins with it. A minute leaves
  // the mask on the page for the whole tap.
  await page.addStyleTag({ content: '.hide-load { transition-duration: 60s !important }' })
  await release()
  await expect(page.locator('.hide-load-leave-to')).toBeAttached()
  await page.getByText('查看转赠明细').tap()
  await expect(page).toHaveURL(/records/)
})
