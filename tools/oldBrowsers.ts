import type { Identifier } from '@mdn/browser-compat-data/types'
import { createRequire } from 'node:module'
import type { AtRule, Plugin } from 'postcss'

/** The oldest browsers that the application runs in, of spring 2021. `src/tsconfig.json` holds its code to them. */
const oldest = { chrome: 88, safari: 14.1 } as const

export const target = Object.entries(oldest).map(([browser, version]) => browser + version)

/** What they read in place of a newer value. */
const substitutes = [
  [/(?<=\d)dvh\b/g, 'vh'],
  [/^anywhere$/, 'break-word'],
] as const

/** What they may do without: a screen works the same and looks nearly so. */
const optional = /^(-webkit-|contain:|content-visibility|overscroll|scrollbar-width|text-wrap|aspect-ratio: auto)/

function isNew(feature?: Identifier) {
  const support = feature?.__compat?.support
  return Object.entries(oldest).some(
    ([browser, version]) =>
      support &&
      ![support[browser as keyof typeof oldest] ?? []]
        .flat()
        .some(({ version_added, flags }) => !flags && parseFloat(`${version_added}`.replace('≤', '')) <= version),
  )
}

const require = createRequire(import.meta.url)
type Part = 'properties' | 'types' | 'selectors' | 'at-rules'

/** Adds older values beneath newer ones, and refuses whatever else in a style the oldest browsers don't know. */
export const oldBrowsers: Plugin = {
  postcssPlugin: 'old-browsers',
  OnceExit(root, { AtRule }) {
    if (root.source?.input.file?.includes('/node_modules/')) return
    const { css }: { css: Record<Part, Identifier> } = require('@mdn/browser-compat-data') // only now: it is large
    const functions: Identifier = { ...css.types, ...css.types.color }

    const supports = root.nodes.flatMap((node) =>
      node.type === 'atrule' && node.name === 'supports' ? node.params : [],
    )
    root.walkDecls((declaration) => {
      const { prop, value } = declaration
      const hasFallback =
        optional.test(`${prop}: ${value}`) ||
        (declaration.parent as AtRule).name === 'supports' ||
        declaration.parent!.some((other) => other !== declaration && other.type === 'decl' && other.prop === prop) ||
        supports.some((condition) => condition.includes(`(${prop}:`))
      if (hasFallback) return

      const older = substitutes.reduce((text, [newer, known]) => text.replace(newer, known), value)
      if (older !== value && !prop.startsWith('--')) {
        declaration.cloneBefore({ value: older })
        // With a variable in it, old browsers take the newer value too, and find out too late that they can't read it.
        if (value.includes('var('))
          declaration.replaceWith(
            new AtRule({ name: 'supports', params: '(height: 1dvh)', nodes: [declaration.clone()] }),
          )
        return
      }
      const property = css.properties[prop]
      const words = value.match(/[a-z][\w-]*\(?/gi) ?? []
      const features = words.map((word) => (word.endsWith('(') ? functions[word.slice(0, -1)] : property?.[word]))
      if (older !== value || [property, ...features].some(isNew))
        throw declaration.error(`Old browsers don't know "${prop}: ${value}"`)
    })
    root.walkRules((rule) => {
      // They drop a whole rule for one name: at a keyboard, the focus has no outline there.
      const newer = rule.selector
        .match(/(?<=:)(?!focus-visible)[a-z][\w-]*/g)
        ?.find((name) => isNew(css.selectors[name]))
      if (newer) throw rule.error(`Old browsers don't know ":${newer}"`)
    })
    root.walkAtRules((rule) => {
      if (isNew(css['at-rules'][rule.name])) throw rule.error(`Old browsers don't know "@${rule.name}"`)
    })
  },
}
