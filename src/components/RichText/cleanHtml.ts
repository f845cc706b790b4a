import DOMPurify from 'dompurify'
import { ReplaceLazySpace } from '@/app/format'
import { fitPhone } from './fitPhone'

/** With these a description could ask for a password. Their text stays. */
const controls = ['form', 'input', 'button', 'select', 'textarea', 'details', 'dialog']

/** These reach beyond the text: over all else on the screen, into the names of scripts, or into the application's styles. */
const outward = ['popover', 'popovertarget', 'id', 'for', 'class']

DOMPurify.addHook('uponSanitizeAttribute', ({ nodeName, namespaceURI }, attribute) => {
  const { attrName } = attribute
  if (attrName === 'name') attribute.keepAttr = nodeName === 'MAP' // a picture finds its links by it
  // In some browsers formulas are links too, which `RichText` wouldn't notice.
  if (attrName.endsWith('href') && namespaceURI?.endsWith('MathML')) attribute.keepAttr = false
})

// DOMPurify would drop an element with this attribute together with its text.
DOMPurify.addHook('beforeSanitizeAttributes', (node) => node.removeAttribute?.('is'))

// A video or sound that loads at a tap could pose as a key, and tell its host. `RichText` opens videos in the open.
// One that plays by itself would go on beneath other screens.
DOMPurify.addHook('afterSanitizeAttributes', (node) => {
  if (!(node instanceof HTMLMediaElement)) return
  node.toggleAttribute('inert', true)
  node.toggleAttribute('muted', true)
  node.style.setProperty('pointer-events', 'none', 'important') // for browsers without `inert`
})

/** Takes all out of the server's HTML that could run, ask for something, or reach the screen around it. */
export function cleanHtml(html: string) {
  const text: Element | null = DOMPurify.sanitize(fitPictures(html), {
    FORBID_TAGS: ['style', ...controls],
    FORBID_ATTR: outward,
    RETURN_DOM: true,
  })
  if (!text) return '' // a frameset
  fitPhone(text)
  return text.innerHTML
}

/** Browsers take the first of two `src` or `style`: so a late picture loses its placeholder, and two styles become one. */
const fitPictures = (html: string) =>
  ReplaceLazySpace(html.replace(/<img[^>]*\sdata-lazy=["']?[^"'\s>][^>]*>/gi, withoutSrc)).replace(
    /(<img style=")([^>]*?\sstyle=["'])([^"'>]*)/g,
    '$1$3;$2',
  )
const withoutSrc = (tag: string) => tag.replace(/\ssrc=("[^"]*"|'[^']*'|[^\s>]+)/i, '')
