/*
 * Drives the app in a browser through the prompts that stop members who lack a login, a bound
 * mobile, a verified name or a signed account. The first test walks through these four in turn on
 * one page; the others cover which prompt comes first, cancelling, and going back.
 */
import { api, expect, members, open, test, top } from '../support'

test('each gate stands before the member who needs it, leaves the tabs in reach and leads on', async ({ page }) => {
  const cases = [
    { entry: '我的收藏', button: '去登录', leads: '登录' },
    { as: 'chat', entry: '我的收藏', button: '去绑定', leads: '绑定手机号' },
    { as: members.unverified, entry: '银行签约', button: '去认证', leads: '实名认证' },
    { as: members.verified, entry: '我的余额', button: '去签约', leads: '银行签约' },
  ]
  for (const { as, entry, button, leads } of cases) {
    // The cases share one browser context and its cookies, so the login of the case before has to
    // end first.
    await page.request.post(`${api}account.logout`)
    if (as === 'chat') await page.request.get(`${api}account.wx_login`)
    // The app's screens differ only in the hash. Leaving for a blank page forces a full load, so
    // no state of the last case survives.
    await page.goto('about:blank')
    await open(page, 'tabbar/mine', as === 'chat' ? undefined : as)
    const prompt = page.getByRole('button', { name: button })
    await expect(async () => {
      await top(page).getByText(entry, { exact: true }).click()
      await expect(prompt).toBeVisible()
    }).toPass() // a tap during the screen's first load may get lost
    await page.getByRole('button', { name: '首页' }).click()
    await expect(top(page).locator('[aria-current=page]', { hasText: '首页' })).toBeVisible()
    // The entry is not tapped again, so the prompt has to be there after the round trip through
    // the tabs.
    await top(page).getByRole('button', { name: '我的', exact: true }).click()
    await prompt.click()
    await expect(top(page).getByText(leads).first()).toBeVisible()
  }
})

test('a look at the balance, which asks for the signed account, spares nobody the verified name', async ({ page }) => {
  await open(page, 'credit/credit', members.unverified)
  await top(page).getByRole('button', { name: '充值' }).click()
  await expect(page.getByText('您还没有签约哦')).toBeVisible()
  // This member lacks both the name and the signature. Having just been asked for the signature
  // must not make the bank screen skip the name.
  await open(page, 'bank/bank')
  await expect(page.getByRole('button', { name: '去认证' })).toBeVisible()
})

test('cancelling the gate of a screen goes back to the one beneath', async ({ page }) => {
  await open(page, 'more/index')
  await top(page).getByRole('button', { name: 'E购' }).click()
  await page.getByRole('button', { name: '取消' }).click()
  await expect(top(page).getByRole('heading', { name: '更多功能' })).toBeVisible()
})

test('back closes a prompt that a tap has opened, and not the screen beneath', async ({ page }) => {
  await open(page, 'tabbar/index')
  // Only the hash changes, so the goods screen joins the history of the running app.
  await page.goto('/#/pages/goods/goods?id=1084')
  await top(page).getByRole('button', { name: '立即购买' }).click()
  const prompt = page.getByText('您当前还未登录')
  await expect(prompt).toBeVisible()
  await page.goBack()
  await expect(prompt).toBeHidden()
  // Going back may use up the prompt's step only; the goods screen stays on top.
  await expect(top(page).getByRole('button', { name: '立即购买' })).toBeVisible()
})
