// Takes the README's row of screenshots from the newest build: `npm run screenshots`.
import { chromium } from '@playwright/test'
import { preview } from 'vite'
import { browserPath } from './browser.mjs'

const screens = ['tabbar/index', 'goods/goods?id=1034', 'fshop/index', 'bid/bid', 'acdan/index']
const phone = { width: 360, height: 740 }
const gap = 20

/**
 * Port 0 lets the system pick a free port, so the address is known only from `resolvedUrls`, once
 * the server listens.
 */
const server = await preview({ preview: { port: 0 } })
const browser = await chromium.launch({ executablePath: browserPath() })
const context = await browser.newContext({
  baseURL: server.resolvedUrls.local[0],
  viewport: phone,
  deviceScaleFactor: 2,
  isMobile: true,
  reducedMotion: 'reduce',
})
await context.addInitScript(() => localStorage.setItem('PrivacyAgreed', '1'))
// `context.request` shares its cookies with the context's pages, so this comes before the first of
// them opens.
await context.request.post('/app/index.php?r=account.login', {
  form: { type: 0, mobile: '13800000003', pwd: '123456' },
})

const pictures = []
// The addresses differ only after the `#`, which alone would not load the document anew in one
// page.
for (const screen of screens) {
  const page = await context.newPage()
  await page.goto(`/#/pages/${screen}`, { waitUntil: 'networkidle' })
  await page.waitForTimeout(1500) // charts draw themselves
  pictures.push(`<img src="data:image/png;base64,${(await page.screenshot()).toString('base64')}">`)
}

/**
 * Five phones make 5 * (360 + 20) + 20 = 1920 by 740 + 2 * 20 = 780. This page is outside
 * `context`, so its scale is 1.
 */
const row = await browser.newPage({
  viewport: { width: screens.length * (phone.width + gap) + gap, height: phone.height + 2 * gap },
})
await row.setContent(`<style>
  body { display: flex; gap: ${gap}px; margin: ${gap}px; background: #e4e7ec }
  img { width: ${phone.width}px; border-radius: 20px }
</style>${pictures.join('')}`)
await row.screenshot({ path: 'docs/screens.png' })

// Left open, the server would keep the process from ending.
await browser.close()
await server.close()
