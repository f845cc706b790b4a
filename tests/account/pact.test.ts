/*
 * Drives the application in a browser through documents that the server gives and through web
 * pages that their links open in a frame. A test of a document puts its HTML in place first and
 * only then opens the screen that shows it. `openWebPage` builds on this: it gives a document with
 * one link, follows it and returns the frame, from which `say` sends requests to the application.
 * What the application tells that page lands as JSON in its paragraph, where a test can read it.
 * The layout tests measure boxes and compare proportions, so that they don't depend on the width
 * of the phone.
 */
import type { Frame, Page } from '@playwright/test'
import encodeQR from 'qr'
import { amend, answer, comeBack, drop, expect, open, test, top } from '../support'

const partner = 'https://partner.example'
/** Where the phone is, in the coordinates of maps. */
const place = { lat: 39.9133, lng: 116.384 }

/** Has the server give a document. */
const giveDocument = (page: Page, list: string) => answer(page, 'otherdesc', { list })

/** Follows a link of the privacy policy. The page that opens writes down what the application tells it. */
async function openWebPage(page: Page, address = `${partner}/`) {
  // The page can be told something in two ways, by a call of `receiveAppData` or by a message, and
  // both end in the same paragraph. An empty paragraph therefore means that nothing has been told
  // so far.
  const body = `<a href="/next">next</a><p></p><script>
    const note = (told) => (document.querySelector('p').textContent = JSON.stringify(told))
    window.receiveAppData = note
    addEventListener('message', ({ data }) => note(data))
  </script>`
  // The pattern takes in whatever begins with `https:`, so `/next`, the partner and the other
  // hosts are answered with this same body and no request leaves the machine. The own host needs
  // the second half, as its address may be plain `http:`.
  await page.route(/^https:|\/own-page$/, (route) => route.fulfill({ contentType: 'text/html', body }))
  await giveDocument(page, `<a href="${address}">合作商城</a>`)
  await open(page, 'pact/policy')
  await page.getByText('合作商城').click()
  // A real `Frame` is needed here, not a frame locator, because the tests call `evaluate`, `goto`,
  // `waitForURL` and `childFrames` on it.
  const frame = (await (await top(page).locator('iframe').elementHandle())!.contentFrame())!
  // The frame exists before its page does. Without this wait a script could run in the blank
  // document that is about to be replaced.
  await frame.waitForURL(address)
  await expect(page.locator('.tap-shield')).toHaveCount(0) // a click inside a frame doesn't wait for it by itself
  return frame
}

/**
 * The message is posted from inside the given frame, so the application sees that frame as its
 * source. `window.top` makes this work from a nested frame too, and `'*'` lets it arrive whatever
 * the origin of the application is.
 */
const say = (frame: Frame, action: string) =>
  frame.evaluate((action) => window.top!.postMessage([{ action }], '*'), action)

const scanner = (page: Page) => page.getByRole('dialog', { name: '扫一扫' })

/** Gives the open scanner a picture of a QR code. */
async function chooseCode(page: Page, text: string) {
  // The wait has to start before the click and must not be awaited yet, or the chooser could open
  // before anyone listens for it.
  const chooser = page.waitForEvent('filechooser')
  await scanner(page).getByRole('button', { name: '选择图片' }).click()
  const code = Buffer.from(encodeQR(text, 'gif', { scale: 6 }))
  await (await chooser).setFiles({ name: 'code.gif', mimeType: 'image/gif', buffer: code })
}

test('only the page that was opened may ask the application for something', async ({ page }) => {
  const frame = await openWebPage(page)
  // The nested frame comes from the same host as the page around it, so the origin can't tell the
  // two apart, only their place in the tree of frames.
  await frame.evaluate(() => (document.body.innerHTML += '<iframe src="/next"></iframe>'))
  await expect.poll(() => frame.childFrames()[0]?.url()).toBe(`${partner}/next`)
  await say(frame.childFrames()[0]!, 'back')
  // This order makes one check do for both requests: had the nested frame's `back` been obeyed,
  // the web page would be closed and its `scan` could not bring up the scanner.
  await say(frame, 'scan')
  await expect(scanner(page)).toBeVisible()
  await page.goBack()
  await expect(scanner(page)).toBeHidden()

  // The frame stays the same while its page moves to another host. Had `back` been obeyed from
  // there, the frame would be gone and the `goto` below would fail.
  await frame.goto('https://elsewhere.example/')
  await say(frame, 'back')
  await say(frame, 'scan')
  await frame.goto(`${partner}/`)
  await expect(scanner(page)).toBeHidden()
  // Back on the host that was opened, the page is listened to again, which also shows that the
  // silence before was due to the host and not to a broken connection.
  await say(frame, 'back')
  await expect(top(page).getByText('合作商城')).toBeVisible()
})

test("a page of another host stands under that host's name, and can neither replace the application nor open its screens", async ({
  page,
  baseURL,
  allowError,
}) => {
  // The browser itself reports an error when it blocks a frame from navigating the outer page, and
  // this test provokes that twice.
  allowError('Unsafe attempt to initiate navigation')
  const frame = await openWebPage(page)
  await expect(top(page).getByRole('heading')).toHaveText('partner.example')
  // The second address is the application's own with another screen behind the `#`. It would not
  // even reload the outer page, yet it must be blocked like the foreign one. The exception is
  // thrown inside the frame and makes `evaluate` reject.
  for (const url of ['https://fake.example/', `${baseURL}/#/pages/tabbar/cart`])
    await expect(frame.evaluate((url) => void (window.top!.location.href = url), url)).rejects.toThrow()
  await say(frame, 'back')
  await expect(top(page).getByText('合作商城')).toBeVisible()
})

// Each row holds the end of the title, the address, the button to press and what the page must
// have written down. Without a button no question is expected. The other host gets its answer
// wrapped in `receiveAppData`, the own host gets the bare position. Inside the loop `answer` is
// the button's name and hides the imported helper, while `giveDocument` still uses the helper.
for (const [whose, address, answer, told] of [
  ['another host is told the position if the member agrees', `${partner}/`, '允许', { receiveAppData: place }],
  ['another host is told no position if the member refuses', `${partner}/`, '取消', { receiveAppData: false }],
  ['the own host is told the position unasked', 'own-page', undefined, place],
] as const)
  test(`a page of ${whose}`, async ({ page, context, baseURL }) => {
    await context.grantPermissions(['geolocation'])
    // The device's reading is not `place`: the latitude is about 0.0013 lower and the longitude
    // about 0.0062 lower. The test passes only if the application converts the reading to the
    // coordinates of maps before it tells the page.
    await context.setGeolocation({ latitude: 39.911954, longitude: 116.377817 })
    // A full address passes through `new URL` with its host unchanged, while `own-page` is
    // resolved against the application's own host.
    const frame = await openWebPage(page, new URL(address, baseURL).href)
    await say(frame, 'getLocation')
    const note = frame.locator('p')
    if (answer) {
      const question = page.getByRole('dialog').filter({ hasText: 'partner.example 想获取您的位置' })
      await expect(question).toBeVisible()
      // While the question stands open the page must have been told nothing, not even a refusal.
      await expect(note).toBeEmpty()
      await question.getByRole('button', { name: answer }).click()
    }
    await expect(note).not.toBeEmpty()
    // The reviver rounds numbers to four decimals, so 39.91330412 would become 39.9133 and compare
    // equal to `place`. Values without `toFixed`, such as `false` or the object around them, stay
    // as they are.
    const rounded = (text: string) => JSON.parse(text, (_, value) => (value.toFixed ? +value.toFixed(4) : value))
    expect(rounded((await note.textContent())!)).toEqual(told)
  })

/**
 * These functions are sent to the browser as source text and run before the application's own
 * scripts, so they can't use variables of this file.
 */
const phones = {
  'this browser': () => {},
  'an older browser': () => void Object.defineProperty(window, 'navigation', { value: undefined }),
  /** Where a frame has entries of its own, `history.state` still holds what belonged to the closed screen. */
  'an iPhone': () => {
    Object.defineProperty(window, 'navigation', { value: undefined })
    // After a step back from depth 2 to depth 1, `history.state` reads depth 2 again. The listener
    // is registered before those of the application, which thus find the wrong state already in
    // place. Entries without a state are left alone.
    addEventListener('popstate', ({ state }) => state && history.replaceState({ ...state, depth: state.depth + 1 }, ''))
  },
}
for (const [phone, imitate] of Object.entries(phones))
  for (const [way, heading] of [
    ['closing a web page', '隐私政策'],
    ['the tab bar of a screen above it', '首页'],
  ])
    test(`on ${phone}, ${way} leads back, wherever its links have led`, async ({ page }) => {
      // An init script reaches only documents loaded after it, so it has to be added before
      // `openWebPage`.
      await page.addInitScript(imitate)
      const frame = await openWebPage(page)
      // One round adds two entries to the history that the frame shares with the outer page, one
      // for the link and one for the hash. After two rounds four entries lie above the one that
      // opened the web page, and a single step back would only move the frame.
      for (let step = 0; step < 2; step++) {
        await frame.getByText('next').click()
        await frame.waitForURL(`${partner}/next`)
        await frame.evaluate(() => (location.hash = 'more'))
      }
      // The expected heading also chooses the way back. The tab bar has to pass over a further
      // screen as well as the web page. Closing is done by a double click, and the policy must
      // still be there afterwards: the second tap may not close another screen.
      if (heading === '首页') {
        await page.evaluate(() => (location.hash = '#/pages/bid/order'))
        await top(page).getByRole('button', { name: '首页' }).click()
      } else await top(page).getByRole('button', { name: '关闭' }).last().dblclick()
      await expect(top(page).getByRole('heading', { name: heading })).toBeVisible()
    })

test('on an iPhone, a page that moves on by pushState stays so beneath a screen, and closes by one tap', async ({
  page,
  baseURL,
}) => {
  await page.addInitScript(phones['an iPhone'])
  const frame = await openWebPage(page)
  // The two steps give the frame entries of its own, while the outer page loses its state after
  // each, so the application can't read its depth from `history.state`.
  for (const step of ['/one', '/two']) {
    await frame.evaluate((step) => history.pushState(null, '', step), step)
    await page.evaluate(() => history.replaceState(null, '')) // as WebKit leaves the outer page
  }
  await say(frame, 'scan')
  // The code holds an address of the application itself, so it must open as a screen and not as
  // another web page.
  await chooseCode(page, `${baseURL}/#/pages/user/forget`)
  // The three are the policy, the web page and the screen that was scanned.
  await expect(page.locator('.screen')).toHaveCount(3)
  await top(page).getByRole('button', { name: '返回' }).click()
  await expect(top(page).locator('iframe')).toBeVisible()
  // A step too many would have taken the frame from `/two` back to `/one`, although the web page
  // would still be visible.
  expect(await frame.evaluate(() => location.pathname)).toBe('/two')

  // A phone shell scans outside the page, so nothing but the screen that opens adds an entry.
  await page.evaluate((text) => {
    history.replaceState(null, '')
    // With `shell` in place the scan answers at once with the text, so no picture has to be chosen
    // and the scanner adds no entry.
    Object.assign(window, { shell: { scan: async () => ({ kind: 'qr', text }) } })
  }, `${baseURL}/#/pages/user/forget`)
  await say(frame, 'scan')
  await expect(page.locator('.screen')).toHaveCount(3)
  await page.goBack()
  await expect(page.locator('.screen')).toHaveCount(2)

  // The phone may drop the page in the background.
  await page.evaluate(() => history.replaceState(null, ''))
  await comeBack(page)
  await page.reload()
  await expect(top(page).locator('iframe')).toBeVisible()
  // The state was emptied before the reload, so the application must have written it anew. Depth
  // counts from zero: the policy is 0 and the web page above it 1.
  expect(await page.evaluate(() => history.state)).toEqual({ depth: 1 })

  await page.evaluate(() => history.replaceState(null, ''))
  await top(page).getByRole('button', { name: '关闭' }).last().click()
  await expect(top(page).getByText('合作商城')).toBeVisible()
  await expect(page.locator('.screen')).toHaveCount(1)
})

/**
 * The query stands behind the `#`, inside the route of the cashier's page. Parameters that are
 * added have to go to the end of that part.
 */
const cashier = '/app/index.php?i=1&c=entry&m=wn_shop&do=mobile#/pages/scanpay/index?cashierid=5&mid=7'

// The last column is the exact address that the frame must get. For the same host the values come
// from the address of the page that asked for the scan; that one has no `local_mall_type`, so the
// parameter is added empty. For a stranger the scanned address stays as it is.
for (const [told, host, address] of [
  [
    'of the same mall is told',
    partner,
    `${partner}${cashier}&local_mall_key_sign=9f2c&local_mall_user_id=3&local_mall_type=`,
  ],
  ['of a stranger is not told', 'https://stranger.example', `https://stranger.example${cashier}`],
] as const)
  test(`a scanned cashier ${told} who the member is`, async ({ page }) => {
    const frame = await openWebPage(page, `${partner}/?local_mall_key_sign=9f2c&local_mall_user_id=3`)
    await say(frame, 'scan')
    await chooseCode(page, host + cashier)
    await expect(top(page).locator('iframe')).toHaveAttribute('src', address)
  })

test('an agreement with a script in it shows its text, runs nothing and is silent', async ({ page }) => {
  const run = 'window.hacked = true'
  // The same assignment is tried in five ways: a script, two event handlers, a nested document
  // that reaches for its parent, and a link. The `audio` element serves the check for silence.
  await giveDocument(
    page,
    `<p>第一条</p><script>${run}</script><img src="x" onerror="${run}"><svg onload="${run}"></svg>
     <iframe srcdoc="<script>parent.${run}</script>"></iframe><a href="javascript:${run}">第二条</a><audio autoplay loop></audio>`,
  )
  await open(page, 'pact/pact')
  await expect(page.getByText('第一条')).toBeVisible()
  // The script in the link could run only on a click, so the test has to make one before it looks
  // for the flag.
  await page.getByText('第二条').click()
  await page.waitForLoadState('networkidle')
  expect(await page.evaluate(() => 'hacked' in window)).toBe(false)
  await expect(page.locator('.rich audio')).toHaveJSProperty('muted', true)
})

test('a link within a text stays there, and one to a screen opens it', async ({ page }) => {
  // The application keeps its screens behind the `#` too, so `#sec2` could be mistaken for a
  // route. If the first click left the document, the second link would no longer be there to
  // click.
  await giveDocument(page, '<a href="#sec2">第二节</a><a href="#/pages/fuel/gift">转赠燃料</a>')
  await open(page, 'pact/pact')
  await page.getByText('第二节').click()
  await page.getByText('转赠燃料').click()
  await expect(top(page).getByLabel('转赠用户')).toBeVisible()
})

test('a goods description covers nothing around it, and can not ask for the trade password', async ({ page }) => {
  // Two ways of covering the application are tried: a fixed box larger than the window, and a
  // popover, which browsers draw above everything else. The lazy picture in the closed `details`
  // would be requested only on unfolding, which would report the tapped key. An element with the
  // id `shell` would also be readable as `window.shell`.
  const content = `<div id="shell" style="position: fixed; z-index: 99999; inset: -999px; background: #fff">
      <button popovertarget="keys">领红包</button></div>
    <div id="keys" popover>请输入交易密码<details><summary>1</summary><img src="/heard-1" loading="lazy"></details></div>`
  await amend(page, 'goods.detail.getdetail', ({ goods }) => Object.assign(goods, { content }))
  await open(page, 'goods/goods?id=1001')
  const description = top(page).locator('.rich')
  await description.getByText('领红包').waitFor()
  await expect(description.locator('button, details, [popover], [id]')).toHaveCount(0)
  // Playwright clicks only if the button itself would receive the click, so this fails when
  // something from the description lies over it.
  await top(page).getByText('选择规格').click()
  await expect(top(page).getByRole('dialog')).toBeVisible()
})

test('a late picture takes the place of its placeholder, in its own size', async ({ page }) => {
  const picture = '/static/images/logo.svg'
  await giveDocument(page, `<p>图</p><img src="/placeholder.gif" data-lazy="${picture}" style="width: 90px">`)
  await open(page, 'pact/pact')
  await expect(page.locator('.rich img')).toHaveAttribute('src', picture)
  await expect(page.locator('.rich img')).toHaveCSS('width', '90px')
})

test('what editors make for wide screens fits the phone, and a small badge keeps its size', async ({ page }) => {
  const long = '传统渥堆发酵，干仓陈放五年，汤色红浓，入口醇厚，回甘持久。'.repeat(2)
  await giveDocument(
    page,
    `<section style="width: 677px; padding: 20px"><img src="/static/images/logo.png" style="width: 790px; margin: 0 30px">${long}</section>
     <div style="min-width: 790px; max-width: 790px">${long}</div><span style="white-space: nowrap">${long}</span>
     <div style="width: 100%; padding: 20px">${long}</div><video width="800" height="450"></video>
     <table width="750"><tr><td><div style="width: 677px">${long}</div></td></tr></table>
     <b style="display: inline-block; width: 24px; padding: 4px">新</b>`,
  )
  await open(page, 'pact/pact')
  const text = page.locator('.rich')
  // The width of 24 plus twice 4 of padding makes 32. If the padding were counted into the width,
  // as suits the wide boxes, the badge would shrink to 24.
  await expect(text.getByText('新', { exact: true })).toHaveJSProperty('offsetWidth', 32)
  // A difference of zero means that nothing in the document reaches beyond its right edge.
  expect(await text.evaluate((box) => box.scrollWidth - box.clientWidth)).toBe(0)
})

test('no white lies between the slices of a picture that an editor has exported as a table', async ({ page }) => {
  const slice = '<img src="/static/images/logo.png" width="750" height="750" alt="">'
  // The four rows state their height in different ways: only through the table's 3000, on the row,
  // on the cell, and by style on both.
  await giveDocument(
    page,
    `<table width="750" height="3000" border="0" cellpadding="0" cellspacing="0"><tr><td>${slice}</td></tr>
     <tr height="750"><td>${slice}</td></tr><tr><td height="750">${slice}</td></tr>
     <tr style="height: 750px"><td style="height: 750px">${slice}</td></tr></table>`,
  )
  await open(page, 'pact/pact')
  const { width, height } = (await page.locator('.rich table').boundingBox())!
  // Four square slices make a table four times as high as wide. Were the heights kept while the
  // width shrank to 375, for example, the ratio would be 3000 / 375 = 8.
  expect(height / width).toBeCloseTo(4, 1)
})

test('no text lies over the one before it, and none stands beside the picture of another', async ({ page }) => {
  const picture = (style: string) => `<img src="/static/images/logo.png" style="${style}">`
  // Both boxes have a fixed height of 200 that their content can outgrow: the first through its
  // long text, the second through a floated picture, which adds no height to its box by itself.
  await giveDocument(
    page,
    `<div style="display: flex; width: 750px; height: 200px">
       ${picture('width: 200px')}<p><b>${'传统渥堆发酵，干仓陈放五年，汤色红浓。'.repeat(5)}</b></p></div><p>第二款</p>
     <div style="width: 750px; height: 200px">${picture('float: left; width: 300px')}<b>￥79.90</b></div><p>第三款</p>`,
  )
  await open(page, 'pact/pact')
  const text = page.locator('.rich')
  const bottom = (part: string) => text.locator(part).evaluate((box) => box.getBoundingClientRect().bottom)
  const topOf = (words: string) => text.getByText(words).evaluate((box) => box.getBoundingClientRect().top)
  await expect(text.getByText('第三款')).toBeVisible()
  // The bottom is taken from the text and not from the box, since a box of fixed height can end
  // above the text that spills out of it.
  expect(await topOf('第二款')).toBeGreaterThanOrEqual(await bottom('div:nth-of-type(1) b'))
  expect(await topOf('第三款')).toBeGreaterThanOrEqual(await bottom('div:nth-of-type(2) img'))
  const { width, height } = (await text.locator('img').first().boundingBox())!
  expect(height).toBeCloseTo(width, 0) // the long text beside it doesn't stretch it
})

test('a wide photo leaves half of the row to its text, and the years of a timeline stand beside theirs', async ({
  page,
}) => {
  const long = '传统渥堆发酵，干仓陈放五年，汤色红浓，入口醇厚。'.repeat(3)
  await giveDocument(
    page,
    `<div style="display: flex"><img src="/static/images/logo.png" style="flex: none; width: 600px"><p>${long}</p></div>
     <div style="padding-left: 90px"><b style="float: left; width: 80px; margin-left: -90px">2019年</b><i>${long}</i></div>`,
  )
  await open(page, 'pact/pact')
  const text = page.locator('.rich')
  // This `place` measures a box and hides the coordinates of the same name. A locator must match
  // exactly one element here, so `img`, `p`, `b` and `i` occur once each in the document, and only
  // `div` needs an index.
  const place = async (part: string) => (await text.locator(part).boundingBox())!
  const [whole, photo, words, year, event] = await Promise.all(['div >> nth=0', 'img', 'p', 'b', 'i'].map(place))
  expect(photo!.width).toBeCloseTo(whole!.width / 2, 0)
  expect(photo!.height).toBeCloseTo(photo!.width, 0)
  expect(words!.width).toBeGreaterThan(whole!.width / 3)
  // The padding of 90 and the margin of -90 cancel out, so the year starts at the left edge. With
  // its width of 80 it leaves 10 before the text.
  expect(year!.x).toBeCloseTo(whole!.x, 0)
  expect(year!.x + year!.width).toBeLessThan(event!.x)
})

// In the drawing the nearest link around the rectangle has no address, so the outer one has to be
// found. The video has no link at all; its own source is what must open.
for (const [kind, html] of [
  [
    'an image map',
    '<img src="/static/images/logo.png" width="90" usemap="#m"><map name="m"><area shape="default" href="https://help.example/"></map>',
  ],
  [
    'a drawing',
    '<svg width="90" height="90"><a href="//help.example/"><g><a><rect width="90" height="90"/></a></g></a></svg>',
  ],
  ['a video', '<video src="//help.example/" controls preload="none" style="pointer-events: auto !important"></video>'],
] as const)
  test(`a link in ${kind} of a document opens inside the application`, async ({ page }) => {
    await page.route('*://help.example/', (route) => route.fulfill({ body: 'help' }))
    await giveDocument(page, html)
    await open(page, 'pact/pact')
    const picture = page.locator('.rich :is(img, rect, video)')
    await expect(picture).toBeVisible()
    // A forced click skips Playwright's own checks, so the test has to wait here by itself until
    // `.hide-load` is gone.
    await expect(page.locator('.hide-load')).toHaveCount(0)
    await picture.click({ force: true }) // the map's area takes the click, not the picture
    await expect(top(page).locator('iframe')).toHaveAttribute('src', /^https?:\/\/help\.example\/$/)
  })

test('a document that got lost is not called empty, and can be loaded again', async ({ page }) => {
  const panel = page.getByRole('dialog').filter({ hasText: '网络不给力' })
  const empty = top(page).locator('.van-empty')
  for (const [screen, route] of [
    ['pact/policy', 'otherdesc'],
    ['pinxuan/rule', 'ryb.get_ruler'],
    ['notice/detail?id=1', 'shop.notice.detail'],
  ] as const) {
    // The request is lost once only, so that the one made by the reload button can succeed.
    await drop(page, route, 1)
    await open(page, screen)
    await expect(panel).toBeVisible()
    // This is checked after the panel has appeared. Earlier it would hold simply because no answer
    // had been dealt with yet.
    await expect(empty).toHaveCount(0)
    await panel.getByRole('button', { name: '重新加载' }).click()
    await expect(top(page).locator('.rich')).toBeVisible()
  }

  await drop(page, 'otherdesc', 1)
  await open(page, 'pact/pact?isapp=1') // as the prompt of the first start shows it, in a frame
  await expect(page.locator('.van-toast')).toContainText('网络不给力')
  await expect(panel).toBeHidden()
  await expect(empty).toHaveCount(0)
})

test('the agreement is read once it has been open for its time', async ({ page }) => {
  const readed = () => page.evaluate(() => localStorage.getItem('pact_readed'))
  // The clock must be replaced before the screen opens, or its countdown would run on real time.
  await page.clock.install()
  await open(page, 'pact/pact?needread=1')
  await expect(page.getByRole('timer')).toHaveText(/秒/)
  // The stored value is JSON, hence the quotes within the quotes. Until the time is up it reads
  // `error`, so leaving early doesn't count as having read.
  expect(await readed()).toBe('"error"')
  await page.clock.runFor(11_000)
  expect(await readed()).toBe('"finished"')
  await page.getByRole('button', { name: '我已阅读并确认' }).click()
  await expect(top(page).getByRole('heading', { name: '首页' })).toBeVisible()
})
