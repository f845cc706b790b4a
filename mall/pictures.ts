import { Hono } from 'hono'

const home = '/app_upload/images'
const shapes = { square: [600, 600], tall: [600, 800], wide: [600, 440] } as const

/**
 * The address of a goods picture: one to three things of the colourful icon set, such as 'strawberry' or
 * 'cooked-rice+sheaf-of-rice', the main one first. Views 1 to 4 arrange the same things differently.
 */
export const picture = (things: string, shape: keyof typeof shapes = 'square', view = 1) =>
  `${home}/${shape}/${things}.${view}.svg`

/** A small round picture of one thing, for categories and navigation. */
export const icon = (thing: string) => `${home}/icon/${thing}.svg`

/** The face of a member; every number has one. */
export const avatar = (member: number) => `${home}/avatar/${faces[member % faces.length]}.svg`
const faces = 'panda cat-face fox rabbit-face koala tiger-face bear dog-face penguin hamster owl lion pig-face'.split(
  ' ',
)

/** A picture with a headline: 710 by 300, a tile of 345 by 190, or 560 by 720 for an advert with a button of its own. */
export const banner = (name: keyof typeof banners, form: 'wide' | 'tile' | 'tall' = 'wide') =>
  `${home}/banner/${name}.${form}.svg`

const banners = {
  spring: ['春日鲜果季', '产地直发 满99减20', 'strawberry+cherries+tangerine', 350],
  rice: ['东北新米上市', '一年一季 现碾现发', 'cooked-rice+sheaf-of-rice', 42],
  breakfast: ['元气早餐铺', '牛奶面包 低至5折', 'croissant+glass-of-milk+egg', 28],
  seafood: ['海鲜生活节', '活鲜冷链 次日送达', 'lobster+crab+shrimp', 200],
  tea: ['一盏好茶', '明前春茶 限量开售', 'teapot+teacup-without-handle', 130],
  home: ['焕新家居季', '全屋好物 满200减30', 'couch-and-lamp+potted-plant', 180],
  baby: ['宝贝囤货日', '奶粉纸尿裤 多件多折', 'teddy-bear+baby-bottle', 310],
  digital: ['数码好物周', '耳机手表 直降300元', 'headphone+watch+mobile-phone', 230],
  member: ['会员专享日', '每周三 领券再减', 'wrapped-gift+red-envelope', 15],
  group: ['拼着买更便宜', '2人成团 24小时发货', 'shopping-bags+grapes+watermelon', 100],
} satisfies Record<string, [headline: string, line: string, things: string, hue: number]>

const forms = {
  wide: {
    size: [710, 300],
    headline: [40, 112, 54],
    line: [42, 162, 27],
    button: [40, 194, 26],
    stage: [540, 270, 330],
  },
  tile: { size: [345, 190], headline: [20, 52, 29], line: [21, 80, 16], button: [20, 100, 15], stage: [250, 178, 170] },
  tall: {
    size: [560, 720],
    headline: [56, 126, 72],
    line: [60, 186, 34],
    button: [58, 222, 32],
    stage: [280, 590, 480],
  },
} as const

type Things = { body: string }[]
let icons: Record<string, { body: string }> = {}

/** The hue of a thing's first strong colour, so that it stands on a ground that suits it. */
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

function svg([width, height]: readonly [number, number], hue: number, things: Things, body: string, corner = 0) {
  const symbols = things.map(({ body }, n) => `<symbol id="thing${n}" viewBox="0 0 128 128">${body}</symbol>`).join('')
  const shade = `stop-color="hsl(${hue}, 50%, 25%)"`
  return `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}" viewBox="0 0 ${width} ${height}">
<defs>
<radialGradient id="ground" cy="0.4" r="0.8"><stop stop-color="hsl(${hue}, 90%, 97%)"/><stop offset="1" stop-color="hsl(${hue}, 75%, 87%)"/></radialGradient>
<radialGradient id="shadow"><stop ${shade} stop-opacity="0.4"/><stop offset="1" ${shade} stop-opacity="0"/></radialGradient>
${symbols}
</defs>
<rect width="100%" height="100%" rx="${corner}" fill="url(#ground)"/>
${body}
</svg>`
}

/** Where a thing stands on a stage: its number, the way right and down from the middle, its size and its tilt. */
type Place = [thing: number, right: number, down: number, size: number, tilt?: number]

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

const stand = (places: Place[], count: number, [x, foot, unit]: readonly [number, number, number]) =>
  places
    .map(([n, right, down, size, tilt = 0]) => {
      const [cx, bottom, side] = [x + right * unit, foot + down * unit, size * unit]
      return `<ellipse cx="${cx}" cy="${bottom - side * 0.03}" rx="${side * 0.46}" ry="${side * 0.07}" fill="url(#shadow)"/>
<use href="#thing${n % count}" x="${cx - side / 2}" y="${bottom - side}" width="${side}" height="${side}" transform="rotate(${tilt} ${cx} ${bottom - side / 2})"/>`
    })
    .join('\n')

function drawGoods(things: Things, size: readonly [number, number], view: number) {
  const [width, height] = size
  const unit = Math.min(width, height)
  const foot = height / 2 + unit * 0.31
  const disc = `<circle cx="${width / 2}" cy="${height / 2}" r="${unit * 0.4}" fill="#fff" opacity="0.6"/>`
  const table = `<path d="M0 ${foot - unit * 0.1}H${width}V${height}H0Z" fill="#fff" opacity="0.6"/>`
  const shelf = `<rect x="${width / 2 - unit * 0.46}" y="${foot - unit * 0.14}" width="${unit * 0.92}" height="${unit * 0.03}" rx="${unit * 0.015}" fill="#fff"/>`
  const [behind, places] = [
    [disc, grouped[things.length - 1]!],
    [table, heap],
    ['', closeUp],
    [shelf, row],
  ][view - 1] as [string, Place[]]
  const hue = hueOf(things[0]!) + (view === 2 ? 150 : 0)
  return svg(size, hue, things, behind + stand(places, things.length, [width / 2, foot, unit]))
}

function drawBanner(things: Things, [headline, line, , hue]: (typeof banners)['spring'], form: keyof typeof forms) {
  const { size, stage, button, ...texts } = forms[form]
  const [x, foot, unit] = stage
  const [left, top, em] = button
  const write = ([x, y, size]: readonly [number, number, number], weight: number, colour: string, words: string) =>
    `<text x="${x}" y="${y}" font-size="${size}" font-weight="${weight}" fill="${colour}">${words}</text>`
  return svg(
    size,
    hue,
    things,
    `<g fill="#fff" opacity="0.4"><circle cx="${x}" cy="${foot - unit * 0.3}" r="${unit * 0.45}"/><circle cx="${x}" cy="${foot - unit * 0.3}" r="${unit * 0.75}"/></g>
${stand(grouped[things.length - 1]!, things.length, stage)}
${form === 'tall' ? '' : `<rect x="${left}" y="${top}" width="${em * 5}" height="${em * 1.9}" rx="${em}" fill="hsl(${hue}, 75%, 45%)"/>`}
<g font-family="system-ui, 'PingFang SC', 'Noto Sans CJK SC', sans-serif">
${write(texts.headline, 800, `hsl(${hue}, 60%, 24%)`, headline)}
${write(texts.line, 400, `hsl(${hue}, 50%, 36%)`, line)}
${form === 'tall' ? '' : write([left + em, top + em * 1.3, em], 500, '#fff', '去看看')}
</g>`,
  )
}

const drawRound = (thing: Things) =>
  svg([128, 128], hueOf(thing[0]!), thing, '<use href="#thing0" x="21" y="21" width="86" height="86"/>', 64)

/** Draws the picture of an address, or nothing where the address names none. */
function draw(kind: string, name: string, variant: string) {
  const words = kind === 'banner' && Object.hasOwn(banners, name) ? banners[name as keyof typeof banners] : undefined
  const names = (words?.[2] ?? name).split('+')
  if (names.length > 3 || !names.every((name) => Object.hasOwn(icons, name))) return
  const things = names.map((name) => icons[name]!)

  if (words) return Object.hasOwn(forms, variant) && drawBanner(things, words, variant as keyof typeof forms)
  if (kind === 'icon' || kind === 'avatar') return drawRound(things)
  if (Object.hasOwn(shapes, kind) && /^[1-4]$/.test(variant))
    return drawGoods(things, shapes[kind as keyof typeof shapes], +variant)
}

const drawn = new Map<string, string>()

export const pictures = new Hono().get(`${home}/:kind/:file{.+\\.svg}`, async (c) => {
  icons = (await import('@iconify-json/noto')).icons.icons
  const [name = '', variant = ''] = c.req.param('file').split('.')
  const picture = drawn.get(c.req.path) || draw(c.req.param('kind'), name, variant)
  if (!picture) return c.notFound()
  drawn.set(c.req.path, picture)
  return c.body(picture, 200, {
    'Content-Type': 'image/svg+xml',
    'Cache-Control': 'public, max-age=86400',
    'Access-Control-Allow-Origin': '*',
  })
})

// Two pictures that the client asks for by their own names.
pictures.get('/default_imgs/sort/all.png', (c) => c.redirect(icon('shopping-bags')))
pictures.get('/default_imgs/reg/wx_share.jpg', (c) => c.redirect(banner('member', 'tall')))
