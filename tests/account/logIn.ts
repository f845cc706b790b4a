import type { Page } from '@playwright/test'
import { top } from '../support'

/** Fills in and sends the login form, once it shows. */
export async function submitLogin(page: Page, mobile: string) {
  await top(page).getByPlaceholder('输入手机号', { exact: true }).fill(mobile)
  await top(page).getByPlaceholder('输入密码', { exact: true }).fill('123456')
  await top(page).getByRole('button', { name: '登录', exact: true }).click()
}
