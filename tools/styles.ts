import { mkdirSync, writeFileSync } from 'node:fs'
import type { Plugin } from 'postcss'

/** A length of the application's width, which is the window's up to 480 px: see `--rpx` in `theme.css`. */
function fromRpx(size: number) {
  const [ofWindow, atMost] = [size / 7.5, size * 0.64].map((value) => Number(value.toFixed(4)))
  return `${size < 0 ? 'max' : 'min'}(${ofWindow}vw, ${atMost}px)`
}

/**
 * An rpx for large digits. The phone enlarges all text, so this falls as its text grows, in two lines, and the digits stay
 * about as large as they are: `ch` follows the text's size, and `em` doesn't.
 */
function fromSteadyRpx(size: number) {
  const line = (from: number, fall: number) => `${fromRpx(from * size)} - (1ch - 0.6em) * ${size} / ${fall}`
  return `min(${fromRpx(size)}, max(${line(1, 24)}, ${line(0.9, 36)}, ${fromRpx(size / 2)}))`
}

/**
 * Layouts are written in rpx, of which 750 make the window's width. Vant's px are twice that size. They become plain
 * lengths, since a value with a variable is parsed anew for every element that it styles.
 */
export const rpx: Plugin = {
  postcssPlugin: 'rpx',
  OnceExit(root) {
    root.walkDecls((declaration) => {
      const isVant = declaration.source?.input.file?.includes('/node_modules/vant/')
      declaration.value = declaration.value.replace(/(?<![\w.-])(-?\d*\.?\d+)(px|s?rpx)/g, (length, size, unit) => {
        if (unit === 'rpx') return fromRpx(Number(size))
        if (unit === 'srpx') return fromSteadyRpx(Number(size))
        return isVant && Math.abs(size) > 1 ? fromRpx(size * 2) : length
      })
    })
  },
}

/** Moves Vant's inlined icon font to a file of its own, where it blocks no screen, and drops its fallback on another host. */
export const iconFont: Plugin = {
  postcssPlugin: 'icon-font',
  AtRule: {
    'font-face'(rule) {
      rule.walkDecls('src', (declaration) => {
        const [, font] = /url\(data:font\/woff2;[^,]*base64,([^)]+)\)/.exec(declaration.value) ?? []
        if (!font) return
        const folder = 'node_modules/.cache'
        mkdirSync(folder, { recursive: true })
        writeFileSync(`${folder}/icons.woff2`, Buffer.from(font, 'base64'))
        declaration.value = `url(/${folder}/icons.woff2) format('woff2')`
      })
    },
  },
  Declaration: {
    // Screen readers stop at the characters that the icons are. Older browsers keep the plain line.
    content(declaration) {
      if (/^"\\\w+"$/.test(declaration.value)) declaration.cloneAfter({ value: `${declaration.value} / ""` })
    },
  },
}
