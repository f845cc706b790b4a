import { amend, expect, members, open, test, top } from '../support'

const buttons = {
  'eshop/index': 'E购',
  'egtequ/index': 'E购特区',
  'fshop/index': 'F商城',
  'huigou/index': 'dezo',
  'pingou/index': '拼购',
  'pinxuan/index': '品宣商城',
  'bid/bid': '摘挂',
  'collect/index': '团购',
  'pointsmall/index': '兑换区',
  'acdan/index': 'A仓单',
}

test('every zone is reached by tapping from the home tab', async ({ page }) => {
  test.slow()
  for (const [screen, name] of Object.entries(buttons)) {
    await page.goto('about:blank')
    // This member has no reward waiting, whose popup would cover a zone's home.
    await open(page, 'tabbar/index', members.verified)
    await top(page).getByRole('button', { name, exact: true }).last().click()
    await expect(top(page)).toHaveAttribute('data-path', `/pages/${screen}`)
    await expect(top(page).locator('.hide-load, .error-panel')).toBeHidden()
  }
})

test('a screen that throws while it draws keeps a way back', async ({ page }) => {
  await amend(page, 'goods.detail.getdetail', (result) => delete result.goods)
  const thrown = page.waitForEvent('console', (line) => line.text().startsWith('TypeError'))
  await open(page, 'egtequ/goods/goods?id=1001')
  await thrown
  await top(page).locator('.error-panel').getByRole('button').click()
  await expect(top(page).getByRole('heading', { name: '首页' })).toBeVisible()
})
