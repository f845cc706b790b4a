import { rpx } from '@/app/rpx'

/** Whether a length fills the screen that the text was written for, or has no room on a phone. */
const isWide = (length: string) => length === '100%' || (parseFloat(length) > 300 && !length.endsWith('%'))

/** A length in pixels; 0 for any other. */
const pixels = (length: string) => (length.endsWith('px') ? parseFloat(length) : 0)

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
function fitHeight(node: HTMLElement) {
  if (node.matches('img, video')) return
  const { style } = node
  const overflow = style.overflowX + style.overflowY
  if (style.height === '100%') style.minHeight = 'inherit' // of a box that has only a least height, 100 % is nothing
  if (/auto|scroll/.test(overflow)) return
  const text = node.textContent!.trim()

  if (node.matches('table, tr, td, th')) {
    const row = node.matches('td, th') ? node.parentElement : node
    if (!row?.querySelector('img') || hasPlacedParts(node)) return
    style.height = 'auto'
    style.minHeight = ''
    if (!text) style.lineHeight = '0' // a slice may be lower than a line
    return
  }

  const [width, height] = [pixels(style.width), pixels(style.height)]
  if (width <= 300 || height <= 10 || !('aspectRatio' in style) || hasPlacedParts(node)) return
  style.height = 'auto'
  const hasFloats = node.querySelector('[style*="float" i], img[align]')
  if (hasFloats) style.display = style.display.replace(/^(block)?$/, 'flow-root') // or they would stick out
  // With a set ratio, these wouldn't grow with what is in them. A single hidden picture may be cropped on purpose.
  const isStiff = /flex|grid|column|hidden/.test(style.cssText)
  const pictures = node.querySelectorAll('img').length - Number(overflow.includes('hidden'))
  if (isStiff && (text || pictures > 0)) {
    // Four fifths of its height on a phone leave no white between slices. A picture placed in the box needs all of it.
    const part = node.querySelector('[style*="absolute" i]') ? 1 : 0.8
    style.minHeight = rpx((part * height * 750) / Math.max(width, 750))
    fitPhotos(node, !!text)
  } else style.aspectRatio = `${width} / ${height}`
}

/** A row that grows with its text would stretch the photo beside it. Photos alone shrink with their row, unless it slides. */
function fitPhotos(row: HTMLElement, hasText: boolean) {
  const slides = row.parentElement?.closest('[style*="overflow" i]')
  for (const { style } of row.querySelectorAll<HTMLElement>(':scope > img')) {
    if (hasText) style.alignSelf ||= row.style.alignItems || 'flex-start'
    else if (!slides) style.minWidth = '0'
  }
}

/** The styles of `RichText` keep boxes within the phone. This takes away what would outdo them. */
function fitWidth(node: HTMLElement) {
  const { style } = node
  for (const limit of ['minWidth', 'maxWidth'] as const) if (isWide(style[limit])) style[limit] = ''
  for (const side of ['marginLeft', 'marginRight'] as const) if (style[side].startsWith('-')) style[side] = ''

  // Safari makes no table narrower than its width, and no browser a cell narrower than a box in it.
  const width = style.width || node.getAttribute('width') || ''
  if (node.matches('table, td :not(td, th, col)') && isWide(width)) style.width = '100%'

  // The margins of a picture take their room from it.
  const margins = [style.marginLeft, style.marginRight].filter((margin) => parseFloat(margin) > 0)
  if (node.matches('img, video') && margins.length) style.maxWidth = `calc(100% - ${margins.join(' - ')})`

  // A short run stays whole: a long text beside it would leave it one character a line. So does a row that slides.
  const text = node.textContent!.trim()
  const staysWhole = text.length <= 15 || /auto|scroll/.test(style.overflowX) || node.closest('table')
  if (style.whiteSpace === 'nowrap' && !staysWhole) style.whiteSpace = 'normal'
  if (style.whiteSpace === 'pre' || node.localName === 'pre') style.whiteSpace = 'pre-wrap'

  if (node.matches('p, figure, ul, ol') && node.querySelector('img')) {
    style.textIndent = '0' // it would push a wide picture out
    // Slices of one long picture join. A space that the editor has set comes later in the style, and stays.
    if (!text) node.setAttribute('style', `margin: 0; padding: 0; line-height: 0; list-style: none; ${style.cssText}`)
  }
}

/** Merchants write their texts for wide screens. This gives the boxes of one a shape that fits the phone. */
export function fitPhone(text: HTMLElement) {
  for (const node of text.querySelectorAll('*')) {
    if (!(node instanceof HTMLElement)) continue
    fitHeight(node)
    fitWidth(node)
  }
}
