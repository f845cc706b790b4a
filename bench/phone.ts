import { serve } from '@hono/node-server'
import { serveStatic } from '@hono/node-server/serve-static'
import type { Browser } from '@playwright/test'
import { Hono } from 'hono'
import { compress } from 'hono/compress'
import { mall } from '../mall/core/server.ts'

const port = Number(process.env.PORT ?? 4174)
const origin = `http://localhost:${port}`

/** How much slower than this machine the phone is. */
export const cpuSlowdown = 4

/** Serves the built application and its mall as a server on the net does. */
export function serveBuild() {
  const app = new Hono()
    .use(compress())
    .route('/', mall)
    .use(serveStatic({ root: 'dist' }))
  return serve({ fetch: app.fetch, port })
}

/** A browser in which a member is logged in, and a way to open URLs of the application. */
export async function newPhone(browser: Browser, mobile: string) {
  const page = await browser.newPage()
  await page.addInitScript(() => localStorage.setItem('PrivacyAgreed', '1'))
  await page.request.post(`${origin}/app/index.php?r=account.login`, { form: { type: '0', mobile, pwd: '123456' } })
  const open = (path: string) => page.goto(origin + path, { waitUntil: 'commit' })
  return { page, open, phone: await page.context().newCDPSession(page) }
}
