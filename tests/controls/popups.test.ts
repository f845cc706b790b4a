/*
 * Opens three kinds of popup and checks how each may be closed and what it hands back to the
 * screen beneath. The screens print their results as text, so a second payment or an unwanted
 * closing can be read there.
 */
import { expect, openControl, test, top } from '../support'

test('a member picks a wallet by its number, and finds it marked the next time', async ({ page }) => {
  await openControl(page, 'uWalletList')
  const choose = page.getByRole('button', { name: '选择转赠钱包' })
  await choose.click()
  await page.getByText('￥1.50').click()
  // The tap before this marks no wallet, so the choice that follows comes from the next tap alone.
  await expect(page.getByRole('radio', { checked: true })).toHaveCount(0)
  await page.getByText('暂无').click()
  await expect(choose).toHaveText('选择转赠钱包2')
  await choose.click()
  await expect(page.getByRole('row', { name: '暂无 ￥0.00 0.00' }).getByRole('radio')).toBeChecked()
})

test('a notice that asks is answered by its buttons only, one that tells closes anywhere', async ({ page }) => {
  // With animations on, a closing notice stays for a moment, so the second click of the double
  // click may still reach it. It must pay once.
  await page.emulateMedia({ reducedMotion: 'no-preference' })
  await openControl(page, 'uWalletPopup')
  const notice = page.getByRole('dialog').filter({ visible: true })
  // A point near the upper edge, outside the notice.
  const shade = () => page.mouse.click(200, 10)
  const pay = page.getByRole('button', { name: /^支付/ })
  await pay.click()
  // If this closed the notice, the payment button would no longer be found.
  await shade()
  await notice.getByRole('button', { name: '立即支付' }).dblclick()
  await expect(notice).toHaveCount(0)
  await expect(pay).toHaveText('支付1')

  const look = page.getByRole('button', { name: '查看抵扣' })
  await look.click()
  await shade()
  await expect(notice).toHaveCount(0)
  await look.click()
  await notice.getByRole('button', { name: '确认' }).click()
  // Confirming the informative notice must not pay, so the count stays at 1.
  await expect(pay).toHaveText('支付1')
})

test('an advert leads on by its button, which the server counts, and closes only where it may', async ({ page }) => {
  const taps: (string | null)[] = []
  await page.route('**/*r=ads_button', (route) => {
    taps.push(route.request().postData())
    // The count is recorded and then fails, and the advert has to lead on all the same.
    return route.abort()
  })
  await openControl(page, 'uSignPopup')
  const advert = page.getByRole('dialog').filter({ visible: true })
  const closed = page.getByText(/^Closed/).locator('xpath=../..')
  const open = (cur: number) => page.getByRole('button', { name: `Advert ${cur}` }).click()

  await open(1)
  // This advert may not be closed, neither by the shade nor by a button, and it is still there
  // after the way back.
  await page.mouse.click(200, 10)
  await expect(advert.getByRole('button', { name: '关闭' })).toHaveCount(0)
  await advert.getByRole('button', { name: '去签名' }).click()
  await expect(top(page)).toContainText('/pages/change/signid7')
  await page.goBack()
  await expect(advert).toBeVisible()

  await page.reload()
  await open(2)
  await advert.getByRole('button', { name: '知道了' }).click()
  await open(3)
  await advert.getByRole('button', { name: '关闭' }).click()
  await expect(closed).toHaveText('Closed2,3')
  // The first advert sends its id 7 and the second an empty one; closing the third by 关闭 is not
  // counted.
  expect(taps).toEqual(['id=7', 'id='])
})
