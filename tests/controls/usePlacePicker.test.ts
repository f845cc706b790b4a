/*
 * Opens the map from a form, confirms a place by an event on the window, and checks which form
 * takes it. visit goes to the map, leaves it in the given way and waits until the form is back.
 */
import { expect, openControl, test } from '../support'

test('a form takes a place once, and only from the map that it opened', async ({ page }) => {
  const place = {
    title: '榕城大厦',
    address: '福建省福州市鼓楼区五四路1号',
    location: { lat: 26.1, lng: 119.3 },
    ad_info: { province: '福建省', city: '福州市', district: '鼓楼区' },
  }
  const detailed = page.getByLabel('门牌号')
  const confirm = () => page.evaluate((detail) => dispatchEvent(new CustomEvent('confirm-place', { detail })), place)
  async function visit(link: string, leave: () => Promise<unknown>) {
    await page.getByText(link).click()
    await expect(page).toHaveURL(/#\/pages/)
    await leave()
    await expect(page).toHaveURL(/usePlacePicker/)
  }

  await openControl(page, 'usePlacePicker')
  await visit('营业地址', confirm)
  await expect(page.getByText('福建省福州市鼓楼区榕城大厦')).toBeVisible()
  await expect(detailed).toHaveValue('五四路1号')

  // The typed text is a marker: it must outlast a map left without a choice and a place confirmed
  // for another form.
  await detailed.fill('3楼')
  await visit('营业地址', () => page.goBack())
  await visit('another form', confirm)
  await expect(detailed).toHaveValue('3楼')

  await visit('营业地址', confirm)
  await expect(detailed).toHaveValue('五四路1号')
})
