// Draws the client's own pictures into public/static/images: `node tools/icons.mjs`.
import { mkdir, readFile, writeFile } from 'node:fs/promises'
import { dirname } from 'node:path'
import { icons as set } from '@iconify-json/mingcute'
import { chromium } from '@playwright/test'
import { browserPath } from './browser.mjs'

/** What stands for each tab, in whatever bar it appears. */
const icons = {
  index: 'home-4',
  sort: 'grid',
  cart: 'shopping-cart-1',
  mine: 'user-3',
  pingou: 'basket-2',
  f: 'store-2',
  fshop: 'store-2',
  huigou: 'sale',
  eshop: 'lightning',
  acdan: 'certificate-2',
  shop: 'gift-2',
  order: 'bill',
  bag: 'shopping-bag-1',
  bid: 'auction',
  sale: 'tag',
  collect: 'group-3',
  team: 'group-2',
  price: 'stock',
}

/**
 * Folder of a bar and the stems of its pictures. A stem must be a key of `icons`, or there is no
 * drawing to look up and the run stops. `eshop` in `lasttab` gives `lasttab/eshop0.png` from
 * `lightning-line` and `lasttab/eshop1.png` from `lightning-fill`.
 */
const bars = {
  tabbar: 'index sort cart mine pingou f huigou shop order bid sale collect bag eshop',
  lasttab: 'index pingou eshop acdan mine',
  'pingou/tabbar': 'index team pingou order mine',
  'pinxuan/tabbar': 'index sale order mine',
  'huigou/tabbar': 'index sort order mine',
  'fshop/tabbar': 'index price fshop order mine',
}

/** The entries of the user centre and their colours. All lie in one file, each under its name. */
const menu = {
  orange: {
    address: 'location',
    acdan: 'certificate-2',
    hexiao: 'ticket',
    pay: 'wallet-4',
    send: 'package-2',
    receive: 'truck',
    refund: 'refund-cny',
  },
  red: { favorite: 'heart', duihuan: 'gift-2', eshop: 'lightning' },
  blue: { realname: 'idcard', supplier: 'store-2', pact: 'document-3', question: 'service', collect: 'group-2' },
  green: { bank: 'bank-card', verify: 'scan', policy: 'safe-shield-2', huigou: 'sale' },
  violet: { tuan: 'classify-2', team: 'group-3', check: 'rocket', pinxuan: 'diamond-2' },
  gold: { triangle: 'exchange-cny' },
  grey: { exit: 'exit' },
}
/**
 * Upper and lower colour of a gradient. The keys must be those of `menu`, as the entries refer to
 * their gradient by this name.
 */
const colours = {
  orange: ['#ffa352', '#fd6f14'],
  red: ['#ff8a7a', '#f4422d'],
  blue: ['#6db3ff', '#2878f0'],
  green: ['#4fd6a0', '#12a86b'],
  violet: ['#b39bff', '#7a55ee'],
  gold: ['#ffcf5c', '#f0a014'],
  grey: ['#c3c6cd', '#8c909a'],
}

/** Two zones have a wide mark in the middle of the bar: their name or, where the label under it is another, their icon. */
const marks = {
  'huigou/tabbar/huigou': ['huigou', 92, 36],
  'pinxuan/tabbar/pinxuan': ['品宣', 92, 44],
}

/**
 * Runs from top to bottom and ends a fifth below the shape, so the lower edge doesn't quite reach
 * the light colour. Drawings use it as `url(#active)`.
 */
const active = `<linearGradient id="active" x2="0" y2="1.2"><stop stop-color="#fc8a38"/><stop offset="1" stop-color="#ffc18c"/></linearGradient>`
const svg = (box, body) => `<svg viewBox="${box}"><defs>${active}</defs>${body}</svg>`
/**
 * The colour may also be a reference such as `url(#active)`, since it simply takes the place of
 * `currentColor` in the drawing. An unknown name throws here.
 */
const glyph = (name, colour) => set.icons[name].body.replaceAll('currentColor', colour)
/**
 * Cuts one unit off each side of the 24-unit grid, so the icon fills more of its picture.
 */
const icon = (name, colour) => svg('1 1 22 22', glyph(name, colour))

/**
 * Draws a mark as an outline with coloured ink, or filled with white ink. The mark is looked up in
 * `icons` first: `huigou` is a key there and becomes the `sale` icon, while 品宣 isn't and is
 * written as a word.
 */
function pill([mark, width, height], colour, filled) {
  const ink = filled ? '#fff' : colour
  const word = `<text x="50%" y="50%" dy=".36em" text-anchor="middle" font-family="Noto Sans CJK SC" font-weight="900" font-size="${height * 0.58}" letter-spacing="2" fill="${ink}">${mark}</text>`
  // Centres the 24-unit icon: in a mark of 92 by 36 it moves by 34 and 6.
  const drawing =
    icons[mark] &&
    `<g transform="translate(${width / 2 - 12} ${height / 2 - 12})">${glyph(`${icons[mark]}-fill`, ink)}</g>`
  // A line of width 4 lies half outside its path, so the frame is inset by 2 to stay uncut. The
  // radius is half of the remaining height, which makes the ends round: 16 for a height of 36.
  return svg(
    `0 0 ${width} ${height}`,
    `<rect x="2" y="2" width="${width - 4}" height="${height - 4}" rx="${height / 2 - 2}" stroke="${colour}" stroke-width="4" fill="${filled ? colour : 'none'}"/>${drawing ?? word}`,
  )
}

/** The poster of a shared goods: the client writes the member, the goods and the code into its free places. */
const poster = svg(
  '0 0 376 668',
  `<path fill="#ff8f3d" d="M0 0h376v668H0z"/><circle cx="340" cy="40" r="120" fill="#ff9f58"/><circle cx="20" cy="640" r="150" fill="#ff9f58"/>
  <rect x="24" y="85" width="328" height="559" rx="18" fill="#fff"/>
  <path d="M44 510h288" stroke="#ffd3b0" stroke-width="1.5" stroke-dasharray="5 5"/><circle cx="24" cy="510" r="9" fill="#ff8f3d"/><circle cx="352" cy="510" r="9" fill="#ff8f3d"/>
  <g font-family="Noto Sans CJK SC" text-anchor="middle"><text x="188" y="462" font-size="20" font-weight="700" fill="#fd7a22">发现好物 与你分享</text>
  <text x="188" y="486" font-size="12" fill="#999">澜禾集市</text><text x="284" y="636" font-size="9" fill="#999">长按识别二维码</text></g>`,
)

/**
 * One browser page serves for all drawings. Its size and content are replaced each time, so the
 * calls of `draw` must be awaited one after another.
 */
const browser = await chromium.launch({ executablePath: browserPath() })
const page = await browser.newPage()

/**
 * Writes one PNG under `public/static/images`; the path comes without its ending, and a missing
 * height means a square. The picture is stretched to the window, so width and height are the
 * pixels of the file.
 */
async function draw(path, picture, width, height = width) {
  await page.setViewportSize({ width, height })
  await page.setContent(`<style>body{margin:0}svg{display:block;width:100vw;height:100vh}</style>${picture}`)
  const file = `public/static/images/${path}.png`
  await mkdir(dirname(file), { recursive: true })
  // Without the page's white background, places that the drawing leaves empty stay transparent.
  await writeFile(file, await page.screenshot({ omitBackground: true }))
}

// The ending 0 is the grey outline and 1 the filled icon in the active gradient.
for (const [bar, stems] of Object.entries(bars)) {
  for (const stem of stems.split(' ')) {
    await draw(`${bar}/${stem}0`, icon(`${icons[stem]}-line`, '#616163'), 120)
    await draw(`${bar}/${stem}1`, icon(`${icons[stem]}-fill`, 'url(#active)'), 120)
  }
}
for (const [path, mark] of Object.entries(marks)) {
  // Two pixels for each unit: a mark of 92 by 36 becomes a file of 184 by 72.
  await draw(`${path}0`, pill(mark, '#616163', false), mark[1] * 2, mark[2] * 2)
  await draw(`${path}1`, pill(mark, 'url(#active)', true), mark[1] * 2, mark[2] * 2)
}
/**
 * The app icon is made from this text by replacement, which relies on the view box `0 0 96 96` and
 * on a `rect` with a later `fill`. Where the text doesn't match, it stays unchanged and no error
 * is raised.
 */
const logo = await readFile('public/static/images/logo.svg', 'utf8')
await draw('logo', logo, 160)
// A home screen rounds the corners of an icon by itself, so these fill their square.
const appIcon = logo.replace('0 0 96 96', '-8 -6 112 112').replace(/<rect .*? fill/, '<path d="M-8-6h112v112H-8z" fill')
for (const size of [192, 512]) await draw(`app/icon-${size}`, appIcon, size)
// The 24-unit figure stands in a square of 34, with 5 units free on either side, 6 above and 4
// below.
await draw(
  'avatar',
  svg('-5 -6 34 34', `<path fill="#ffe6d2" d="M-5-6h34v34H-5z"/>${glyph('user-3-fill', '#fdab6e')}`),
  160,
)
/**
 * The order of `menu` decides the place of an entry in the file. Here `icon` is the name of a
 * drawing, not the function above.
 */
const entries = Object.entries(menu).flatMap(([colour, rows]) =>
  Object.entries(rows).map(([name, icon]) => ({ name, drawing: glyph(`${icon}-fill`, `url(#${colour})`) })),
)
// The entries stand side by side, 24 units each, and a `view` makes each one reachable by its
// name: `hexiao` is the third, so its window starts at 48. An entry added in between moves the
// others, but their names still lead to them. Gradients and entries share one set of ids, so no
// entry may be named like a colour.
await writeFile(
  'public/static/images/mine/menu.svg',
  `<svg xmlns="http://www.w3.org/2000/svg"><defs>${Object.entries(colours)
    .map(
      ([name, [from, to]]) =>
        `<linearGradient id="${name}" x2="0" y2="1"><stop stop-color="${from}"/><stop offset="1" stop-color="${to}"/></linearGradient>`,
    )
    .join('')}</defs>
${entries.map(({ name, drawing }, n) => `<view id="${name}" viewBox="${n * 24} 0 24 24"/><g transform="translate(${n * 24})">${drawing}</g>`).join('\n')}
</svg>
`,
)
// Twice the poster's 376 by 668 units, which keeps its proportions.
await draw('goods/share_bg', poster, 752, 1336)
await draw('address/mark_app', icon('location-fill', '#fd7a22'), 132)
await draw(
  'address/back',
  svg('-6 -6 36 36', `<circle cx="12" cy="12" r="18" fill="#fff"/>${glyph('left-line', '#333')}`),
  120,
)
await browser.close()
