import { Hono } from 'hono'
import nodeModule from 'node:module' // no named import: the controls' workbench loads this file in a browser
import { banners, drawBanner, forms } from './banners.ts'
import { platform, stand, svg, type Place, type Things } from './drawing.ts'

const root = '/app_upload/images'
const shapes = { square: [600, 600], tall: [600, 800], wide: [600, 440] } as const

/**
 * The URL of a goods picture: one to three things of the colourful icon set, such as 'strawberry' or
 * 'cooked-rice+sheaf-of-rice', the main one first. Views 1 to 4 arrange the same things differently.
 */
export const picture = (things: string, shape: keyof typeof shapes = 'square', view = 1) =>
  `${root}/${shape}/${things}.${view}.svg`

/** A small round picture of one thing, for categories and navigation. */
export const icon = (thing: string) => `${root}/icon/${thing}.svg`

/** The face of a member; every number has one. */
export const avatar = (member: number) => `${root}/avatar/${faces[member % faces.length]}.svg`
const faces = 'panda cat-face fox rabbit-face koala tiger-face bear dog-face penguin hamster owl lion pig-face'.split(
  ' ',
)

/** An advert with a headline: 710 by 300, or in one of the other shapes. */
export const banner = (name: keyof typeof banners, form: keyof typeof forms = 'wide') =>
  `${root}/banner/${name}.${form}.svg`

let icons: Record<string, { body: string }> = {}

/** The hue of a thing's first strong colour, so that it gets a background that suits it. */
function hueOf({ body }: { body: string }) {
  for (const [hex] of body.matchAll(/(?<="#)[0-9a-f]{6}(?=")/g)) {
    const [r, g, b] = [0, 2, 4].map((i) => parseInt(hex.slice(i, i + 2), 16)) as [number, number, number]
    const most = Math.max(r, g, b)
    const range = most - Math.min(r, g, b)
    if (range < 90) continue
    const sixth = most === r ? (g - b) / range : most === g ? 2 + (b - r) / range : 4 + (r - g) / range
    return Math.round(sixth * 60 + 360) % 360
  }
  return 210
}

const grouped: Place[][] = [
  [[0, 0, 0, 0.64]],
  [
    [1, 0.24, -0.05, 0.42],
    [0, -0.1, 0, 0.56],
  ],
  [
    [2, -0.28, -0.07, 0.38],
    [1, 0.28, -0.07, 0.38],
    [0, 0, 0.02, 0.5],
  ],
]
const heap: Place[] = [
  [1, -0.25, -0.03, 0.36, -6],
  [2, 0.25, -0.03, 0.36, 6],
  [0, 0, 0.05, 0.5],
]
const closeUp: Place[] = [[0, 0.08, 0.22, 1.05, -12]]
const row: Place[] = [
  [0, -0.3, -0.13, 0.28],
  [1, 0, -0.13, 0.28],
  [2, 0.3, -0.13, 0.28],
]

function drawGoods(things: Things, size: readonly [number, number], view: number) {
  const [width, height] = size
  const unit = Math.min(width, height)
  const [x, y] = [width / 2, height / 2]
  const foot = y + unit * 0.31
  const hue = hueOf(things[0]!) + (view === 2 ? 150 : 0)
  const disc = `<circle cx="${x}" cy="${y}" r="${unit * 0.4}" fill="#fff" opacity="0.6"/>`
  const stage = platform([x, foot - unit * 0.02, unit * 0.84], '#fff', `hsl(${hue}, 60%, 78%)`)
  const table = `<path d="M0 ${foot - unit * 0.1}H${width}V${height}H0Z" fill="#fff" opacity="0.6"/>`
  const shelf = `<rect x="${x - unit * 0.46}" y="${foot - unit * 0.14}" width="${unit * 0.92}" height="${unit * 0.03}" rx="${unit * 0.015}" fill="#fff"/>`
  const [behind, places] = [
    [[disc, stage, table][things[0]!.body.length % 3], grouped[things.length - 1]!],
    [table, heap],
    ['', closeUp],
    [shelf, row],
  ][view - 1] as [string, Place[]]
  return svg(size, hue, things, behind + stand(places, things.length, [x, foot, unit]))
}

const drawRound = (thing: Things) =>
  svg([128, 128], hueOf(thing[0]!), thing, '<use href="#thing0" x="21" y="21" width="86" height="86"/>', 64)

const has = <Names extends object>(names: Names, name: PropertyKey): name is keyof Names => Object.hasOwn(names, name)

/** Draws the picture that a URL names; nothing for an unknown one. */
function draw(kind: string, name: string, variant: string) {
  const isBanner = kind === 'banner' && has(banners, name) && has(forms, variant)
  const names = (isBanner ? banners[name][2] : name).split('+')
  if (names.length > 5 || !names.every((name) => has(icons, name))) return
  const things = names.map((name) => icons[name]!)

  if (isBanner) return drawBanner(name, variant, things)
  if (kind === 'icon' || kind === 'avatar') return drawRound(things)
  if (has(shapes, kind) && /^[1-4]$/.test(variant)) return drawGoods(things.slice(0, 3), shapes[kind], +variant)
}

const cache = new Map<string, string>()

export const pictures = new Hono().get(`${root}/:kind/:file{.+\\.svg}`, (c) => {
  // Loaded with the first picture: the set is large.
  icons = nodeModule.createRequire(import.meta.url)('@iconify-json/noto/icons.json').icons
  const [name = '', variant = ''] = c.req.param('file').split('.')
  const picture = cache.get(c.req.path) || draw(c.req.param('kind'), name, variant)
  if (!picture) return c.notFound()
  cache.set(c.req.path, picture)
  return c.body(picture, 200, {
    'Content-Type': 'image/svg+xml',
    'Cache-Control': 'public, max-age=86400',
    'Access-Control-Allow-Origin': '*',
  })
})

// Two pictures that the client asks for by their own names.
pictures.get('/default_imgs/sort/all.png', (c) => c.redirect(icon('shopping-bags')))
pictures.get('/default_imgs/reg/wx_share.jpg', (c) => c.redirect(banner('member', 'tall')))
