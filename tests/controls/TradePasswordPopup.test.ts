/*
 * Types trade passwords into the popup while the test itself decides when, and with which status,
 * the server replies.
 */
import { expect, openControl, test } from '../support'

test('a trade password is sent once, however its last digit is typed; a wrong one empties the cells, and a held key counts once', async ({
  page,
}) => {
  const codes: string[] = []
  // Replaced with the resolver of the request at hand, so a reply goes out only when the test
  // calls it.
  let answer = (_status: number) => {}
  await page.route('**/*order.pay.complete', async (route) => {
    codes.push(new URLSearchParams(route.request().postData()!).get('pay_pass')!)
    const status = await new Promise<number>((resolve) => (answer = resolve))
    await route.fulfill({ json: { status, result: { message: '交易密码错误' } } })
  })
  const key = (name: string) => page.getByRole('button', { name, exact: true })
  const type = async (keys: string) => {
    for (const name of keys) await key(name).tap()
  }
  await openControl(page, 'TradePasswordPopup')
  await page.getByText('支付').click()
  await type('123456')
  // The reply is still pending. Deleting and retyping the last digit now would complete the code
  // again and send it twice.
  await page.locator('.van-key--delete').tap({ force: true })
  await key('6').tap({ force: true })
  await expect.poll(() => codes.length).toBe(1)
  answer(0)
  await expect(page.getByText('交易密码错误')).toBeVisible()
  expect(codes).toEqual(['123456'])

  // Key presses without a release are repeats of one held key. Counted singly they would fill the
  // cells with 666666; counted once, 54321 completes 654321.
  for (let repeats = 0; repeats < 6; repeats++) await page.keyboard.down('6')
  await type('54321')
  await expect.poll(() => codes.length).toBe(2)
  answer(1)
  await expect(page.getByText('已支付')).toBeVisible()
  expect(codes).toEqual(['123456', '654321'])
})
