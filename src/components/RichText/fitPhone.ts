import { rpx } from '@/app/rpx'

/** Merchants write their texts for wide screens. This gives the boxes of such a text a shape that fits the phone. */
export function fitPhone(text: Element) {
  for (const box of text.querySelectorAll('*')) {
    if (!(box instanceof HTMLElement)) continue
    fitRow(box)
    fitHeight(box)
    fitWidth(box)
    fitText(box)
  }
}

/** A length in pixels; 0 for any other. */
const pixels = (length: string) => (length.endsWith('px') ? parseFloat(length) : 0)

const exceeds = (length: string, limit: number) => parseFloat(length) > limit && !length.endsWith('%')

/** Whether a length fills the screen that the text was written for, or has no room on a phone. */
const isWide = (length: string) => length === '100%' || exceeds(length, 300)

/** The width that a box was given. A `flex-basis` in percent gives none: photos outgrow it. */
const widthOf = (box: HTMLElement) =>
  [box.style.width, box.getAttribute('width') ?? '', box.style.flexBasis.replace(/.*%/, '')].find(parseFloat) ?? ''

const partsOf = (box: Element) => [...box.children].filter((part) => part instanceof HTMLElement)

/** How much text stands in some boxes, blanks aside. */
const lengthOf = (...boxes: Element[]) =>
  boxes
    .map((box) => box.textContent)
    .join('')
    .replace(/\s/g, '').length

const isPlaced = (box: HTMLElement) => box.style.position === 'absolute'

/** Whether the member can slide a box sideways, or one around it. */
const slides = (box: HTMLElement | null): boolean =>
  !!box && (/auto|scroll/.test(box.style.overflowX) || slides(box.parentElement))

/** Photos and wide parts share the row with its text, which would otherwise run down beside them sign by sign. */
function fitRow(row: HTMLElement) {
  const { display, flexDirection, flexWrap, alignItems } = row.style
  const isFlexRow = display.includes('flex') && !flexDirection.startsWith('column') && !flexWrap.startsWith('wrap')
  const isTableRow = row.localName === 'tr'
  if (!isFlexRow && !isTableRow) return

  const parts = partsOf(row).filter((part) => !isPlaced(part))
  // A large "01" beside its text doesn't break in two.
  for (const part of parts) if (lengthOf(part) < 6) part.style.overflowWrap = 'break-word'
  const photos = parts.filter((part) => part.localName === 'img')
  // A row that grows with its text would stretch them.
  for (const { style } of photos) style.alignSelf ||= alignItems.replace('stretch', '') || 'flex-start'

  if (slides(row)) {
    // What fills several screens is meant to slide past in its own size.
    if (exceeds(row.style.width, 1200)) for (const { style } of parts) style.flexShrink = '0'
    return
  }
  const text = lengthOf(row) - lengthOf(...partsOf(row).filter(isPlaced))
  const freeText = text - lengthOf(...parts.filter(widthOf))
  // Beside a number or a price, which need little room, a part may stay wide.
  const isTooWide = (part: HTMLElement) => exceeds(widthOf(part), 150) && 2 * freeText >= lengthOf(part)
  const sharing = parts.filter((part) =>
    photos.includes(part) ? !widthOf(part).endsWith('%') : freeText && isTooWide(part),
  )
  for (const { style } of sharing)
    if (text) style[isTableRow ? 'width' : 'maxWidth'] = `${100 / (sharing.length + 1)}%`
    else style.minWidth = '0'
}

const positioned = '[style*="absolute" i], [style*="relative" i]'

/** Whether something is placed by pixels within this box, or in the frame around it, and so perhaps over it. */
const hasPlacedParts = (box: Element) =>
  [...box.ownerDocument.querySelectorAll(positioned)].some((placed) => {
    if (!(placed instanceof HTMLElement)) return false
    const { top, right, bottom, left } = placed.style
    const frame = placed.parentElement?.closest(positioned)
    return [top, right, bottom, left].some(pixels) && (box.contains(placed.parentElement) || frame?.contains(box))
  })

/** Boxes become as narrow as the phone. With the height that they had on a wide screen, they would be half empty. */
function fitHeight(box: HTMLElement) {
  const { style } = box
  const overflow = style.overflowX + style.overflowY
  if (box.matches('img, video') || /auto|scroll/.test(overflow)) return
  const text = box.textContent!.trim()

  if (box.matches('table, tr, td, th')) {
    const row = box.matches('td, th') ? box.parentElement : box
    if (!row?.querySelector('img') || hasPlacedParts(box)) return
    style.height = 'auto'
    style.minHeight = ''
    if (!text) style.lineHeight = '0' // a slice may be lower than a line
    return
  }

  const [width, height] = [pixels(style.width), pixels(style.height)]
  if (width <= 300 || height <= 10 || !('aspectRatio' in style) || hasPlacedParts(box)) return
  style.height = 'auto'
  const hasFloats = box.querySelector('[style*="float" i], img[align]')
  if (hasFloats) style.display = style.display.replace(/^(block)?$/, 'flow-root') // or they would stick out
  // With a set ratio, these wouldn't grow with what is in them. A single hidden picture may be cropped on purpose.
  const isStiff = /flex|grid|column|hidden/.test(style.cssText)
  const pictures = box.querySelectorAll('img').length - Number(overflow.includes('hidden'))
  if (isStiff && (text || pictures > 0)) {
    // Four fifths of its height on a phone leave no white between slices. A picture placed in the box needs all of it.
    const kept = box.querySelector('[style*="absolute" i]') ? 1 : 0.8
    style.minHeight = rpx((kept * height * 750) / Math.max(width, 750))
    passOnMinHeight(box)
  } else style.aspectRatio = `${width} / ${height}`
}

/** Of a box that has only a least height, 100 % is nothing. */
function passOnMinHeight(box: HTMLElement) {
  for (const part of partsOf(box)) {
    if (part.style.height !== '100%' || part.style.minHeight) continue
    part.style.minHeight = 'inherit'
    passOnMinHeight(part)
  }
}

const sides = [
  ['left', 'marginLeft', 'paddingLeft'],
  ['right', 'marginRight', 'paddingRight'],
] as const

/** The styles of `RichText` keep boxes within the phone. This takes away what would outdo them. */
function fitWidth(box: HTMLElement) {
  const { style } = box
  const width = widthOf(box)
  for (const limit of ['minWidth', 'maxWidth'] as const) if (isWide(style[limit])) style[limit] = ''
  style.gridTemplateColumns = style.gridTemplateColumns.replace(/[\d.]+px/g, (column) =>
    exceeds(column, 150) ? '1fr' : column,
  )

  const isCentred = style.left === '50%' && style.marginLeft.startsWith('-')
  if (isCentred && isWide(width)) style.left = style.marginLeft = '0'
  // A negative margin reaches back as far as the boxes around have pushed the text in. What lay beyond would be cut off.
  for (const [side, margin, padding] of sides) {
    if (!style[margin].startsWith('-')) continue
    const pushes = [style[side]]
    for (let outer = isPlaced(box) && style[side] ? null : box.parentElement; outer; outer = outer.parentElement) {
      pushes.push(outer.style[padding], outer.style.position && outer.style[side])
      if (isPlaced(outer) || outer.style[margin].includes('(')) break // that one has reached the edge itself
      pushes.push(outer.style[margin])
    }
    const limit = ['0px', ...pushes.filter((push) => /^-?[\d.]+[a-z%]+$/.test(push))].join(' - ')
    style[margin] = `clamp(${style[margin]}, ${limit}, 0px)`
  }

  // Safari makes no table narrower than its width, and no browser a cell narrower than a box in it.
  const isFixed = style.display === 'table' || box.matches('table, td :not(td, th, col)')
  if (isFixed && isWide(width)) style.width = '100%'

  if (!box.matches('img, video')) return
  const row = box.parentElement!
  // A floated photo leaves half of the row to its text, unless it was as wide as the screen.
  const floats = /left|right/i.test(style.cssFloat + box.getAttribute('align')) && !row.style.display.includes('flex')
  if (floats && exceeds(width, 150) && !exceeds(width, 600) && lengthOf(row)) style.maxWidth = '50%'
  const margins = [style.marginLeft, style.marginRight].filter((margin) => parseFloat(margin) > 0)
  if (margins.length) style.maxWidth = `calc(${[style.maxWidth || '100%', ...margins].join(' - ')})`
}

function fitText(box: HTMLElement) {
  const { style } = box
  // A short run stays whole: a long text beside it would leave it one character a line. So does a row that slides.
  const text = box.textContent!.trim()
  const staysWhole = text.length <= 15 || /auto|scroll/.test(style.overflowX) || box.closest('table')
  if (style.whiteSpace === 'nowrap' && !staysWhole) style.whiteSpace = 'normal'
  if (style.whiteSpace === 'pre' || box.localName === 'pre') style.whiteSpace = 'pre-wrap'

  if (box.matches('p, figure, ul, ol') && box.querySelector('img')) {
    style.textIndent = '0' // it would push a wide picture out
    // Slices of one long picture join. A space that the editor has set comes later in the style, and stays.
    if (!text) box.setAttribute('style', `margin: 0; padding: 0; line-height: 0; list-style: none; ${style.cssText}`)
  }
}
