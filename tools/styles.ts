import { mkdirSync, writeFileSync } from 'node:fs'
import type { Plugin } from 'postcss'

/** Layouts are written in rpx, of which 750 make the window's width. Vant's px are twice that size. */
export const rpx: Plugin = {
  postcssPlugin: 'rpx',
  Declaration(declaration) {
    const isVant = declaration.source?.input.file?.includes('/node_modules/vant/')
    if (isVant)
      declaration.value = declaration.value.replace(/(?<![\w.-])(-?\d*\.?\d+)px/g, (px, n) =>
        Math.abs(n) > 1 ? `${n * 2}rpx` : px,
      )
    declaration.value = declaration.value.replace(/(?<![\w.-])(-?\d*\.?\d+)rpx/g, 'calc($1 * var(--rpx))')
  },
}

/** Moves Vant's inlined icon font to a file of its own, where it blocks no screen. */
export const iconFont: Plugin = {
  postcssPlugin: 'icon-font',
  AtRule: {
    'font-face'(rule) {
      rule.walkDecls('src', (declaration) => {
        const [all, font] = /url\(data:font\/woff2;[^,]*base64,([^)]+)\)/.exec(declaration.value) ?? []
        if (!font) return
        const folder = new URL('../node_modules/.cache/', import.meta.url).pathname
        mkdirSync(folder, { recursive: true })
        writeFileSync(`${folder}icons.woff2`, Buffer.from(font, 'base64'))
        declaration.value = declaration.value.replace(all!, `url(${folder}icons.woff2)`)
      })
    },
  },
}
