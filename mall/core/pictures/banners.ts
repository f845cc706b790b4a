/*
 * Draws the mall's adverts as SVG text from two tables: one holds an advert's words, things and
 * hue, the other a shape's size and layout. `drawBanner` joins one entry of each, so any advert
 * can take any shape. The caller splits the list of things at `+` and hands over their drawings in
 * the same order, because the places here refer to things by position. Layers are written from
 * back to front: background, platform, things, then text.
 */
import { colourOf } from './colour.ts'
import { platform, stand, svg, type Place, type Stage, type Things } from './drawing.ts'

/** The mall's adverts: a headline, a slogan, the things shown (the main one first) and a hue. */
export const banners = {
  spring: ['春日鲜果季', '产地直发 满99减20', 'strawberry+cherries+tangerine+lemon+blueberries', 15],
  rice: ['东北新米季', '一年一季 现碾现发', 'cooked-rice+sheaf-of-rice+ear-of-corn', 50],
  breakfast: ['元气早餐铺', '牛奶面包低至5折', 'croissant+glass-of-milk+egg', 66],
  seafood: ['海鲜生活节', '活鲜冷链 次日送达', 'lobster+crab+shrimp+oyster', 245],
  tea: ['一盏好茶', '明前春茶限量开售', 'teapot+teacup-without-handle', 155],
  home: ['焕新家居季', '全屋好物 满200减30', 'couch-and-lamp+potted-plant+teddy-bear', 190],
  baby: ['宝贝囤货日', '奶粉纸尿裤 多件多折', 'teddy-bear+baby-bottle+balloon', 355],
  digital: ['数码好物周', '耳机手表 直降300元', 'headphone+watch+mobile-phone', 280],
  member: ['会员专享日', '每周三 领券再减', 'wrapped-gift+red-envelope+money-bag', 30],
  group: ['拼团更便宜', '2人成团 24小时发货', 'shopping-bags+grapes+watermelon', 140],
} satisfies Record<string, [headline: string, line: string, things: string, hue: number]>

type Text = readonly [x: number, y: number, size: number]
interface Form {
  size: readonly [number, number]
  headline: Text
  line?: Text
  stage: Stage
  /** Dark text on a pale background, for a small card among others. */
  pale?: true
}

/** The shapes of banners. An upright advert gets its button from the client. */
export const forms = {
  wide: { size: [710, 300], headline: [40, 108, 58], line: [42, 156, 27], stage: [516, 238, 360] },
  advert: { size: [702, 390], headline: [40, 140, 60], line: [42, 192, 27], stage: [510, 312, 370] },
  tall: { size: [560, 720], headline: [56, 126, 76], line: [60, 186, 34], stage: [280, 510, 440] },
  card: { size: [345, 396], headline: [24, 60, 38], line: [25, 100, 22], stage: [172, 344, 300], pale: true },
  tile: { size: [345, 190], headline: [20, 50, 32], line: [21, 82, 18], stage: [252, 158, 170], pale: true },
  small: { size: [165, 190], headline: [14, 38, 27], stage: [82, 164, 140], pale: true },
} satisfies Record<string, Form>

/**
 * Listed from back to front, since SVG paints later elements over earlier ones: the main thing,
 * number 0, comes last. Offsets and sizes are shares of the stage's width, so in `wide` (360) the
 * main thing is 0.56 * 360 = 201.6 across.
 */
const crowd: Place[] = [
  [4, -0.36, -0.1, 0.3],
  [3, 0.37, -0.1, 0.32],
  [2, -0.2, -0.05, 0.42],
  [1, 0.22, -0.05, 0.44],
  [0, 0, 0, 0.56],
]

export function drawBanner(name: keyof typeof banners, form: keyof typeof forms, things: Things) {
  const [headline, slogan, , hue] = banners[name]
  const { size, headline: place, line, stage, pale }: Form = forms[form]
  const [x, foot, unit] = stage
  const [left, top, em] = place
  /** Colours that are equally bright to the eye, whatever their hue. */
  const colour = (light: number, strong: number, turn = 0) => colourOf(light, strong, hue + turn)
  // A hue past 360 needs no wrapping, as it only goes into a sine and a cosine: `baby` turns to
  // 355 + 28 = 383, the same as 23.
  const [from, to, ink, front] = pale
    ? [colour(0.97, 0.025), colour(0.91, 0.06, 20), colour(0.36, 0.1), colour(0.85, 0.08)]
    : [colour(0.63, 0.2), colour(0.79, 0.14, 28), '#fff', colour(0.72, 0.15)]
  // The words go in unescaped, so a `&` or `<` in `banners` would break the SVG.
  const write = ([x, y, size]: Text, weight: number, fill: string, words: string) =>
    `<text x="${x}" y="${y}" font-size="${size}" font-weight="${weight}" fill="${fill}">${words}</text>`
  const ray = (_: unknown, n: number) => `<path d="M0 0L900 -90V90Z" transform="rotate(${n * 30 + 8})"/>`
  // `stand` wraps thing numbers round, so places without a thing must go: with two things, place 2
  // would show thing 0 again.
  const places = crowd.filter(([n]) => n < things.length)
  // On strong colours the headline is written twice, first 3 units lower and darker, as a shadow.
  // The ids `colour` and `glow` must differ from `ground` and `shadow`, which `svg` defines
  // itself.
  return svg(
    size,
    hue,
    things,
    `<defs>
<linearGradient id="colour" x2="1" y2="0.6"><stop stop-color="${from}"/><stop offset="1" stop-color="${to}"/></linearGradient>
<radialGradient id="glow"><stop stop-color="#fff" stop-opacity="0.7"/><stop offset="1" stop-color="#fff" stop-opacity="0"/></radialGradient>
</defs>
<rect width="100%" height="100%" fill="url(#colour)"/>
<g transform="translate(${x} ${foot - unit * 0.25})" fill="#fff">
<g opacity="${pale ? 0.3 : 0.1}">${Array.from({ length: 12 }, ray).join('')}</g>
<circle r="${unit * 0.7}" fill="url(#glow)"/>
</g>
${platform(stage, colour(0.97, 0.02), front)}
${stand(places, things.length, [x, foot + unit * 0.03, unit])}
<g font-family="Helvetica, Arial, 'PingFang SC', sans-serif">
${pale ? '' : write([left, top + 3, em], 800, colour(0.52, 0.17), headline)}
${write(place, 800, ink, headline)}
${line ? write(line, 500, ink, slogan) : ''}
${form === 'wide' ? `<rect x="42" y="188" width="140" height="50" rx="25" fill="#fff"/>${write([66, 222, 26], 700, colour(0.58, 0.2), '去看看 ›')}` : ''}
</g>`,
  )
}
