import { mkdirSync, writeFileSync } from 'node:fs'
import type { Plugin } from 'postcss'

/** Layouts are written in rpx, of which 750 make the window's width. The control kit's px are twice that size. */
export const rpx: Plugin = {
  postcssPlugin: 'rpx',
  Declaration(line) {
    const ofKit = line.source?.input.file?.includes('/node_modules/vant/')
    if (ofKit)
      line.value = line.value.replace(/(?<![\w.-])(-?\d*\.?\d+)px/g, (px, n) => (Math.abs(n) > 1 ? `${n * 2}rpx` : px))
    line.value = line.value.replace(/(?<![\w.-])(-?\d*\.?\d+)rpx/g, 'calc($1 * var(--rpx))')
  },
}

/** The control kit carries its icon font inside its styles. In a file of its own it holds up no screen. */
export const iconFont: Plugin = {
  postcssPlugin: 'icon-font',
  AtRule: {
    'font-face'(rule) {
      rule.walkDecls('src', (line) => {
        const [all, font] = /url\(data:font\/woff2;[^,]*base64,([^)]+)\)/.exec(line.value) ?? []
        if (!font) return
        const folder = new URL('../node_modules/.cache/', import.meta.url).pathname
        mkdirSync(folder, { recursive: true })
        writeFileSync(`${folder}icons.woff2`, Buffer.from(font, 'base64'))
        line.value = line.value.replace(all!, `url(${folder}icons.woff2)`)
      })
    },
  },
}
