import { posix } from 'node:path'
import type { Plugin } from 'vite'

/** Takes the place of `import()`, and the name of a file that lies beside the page's own scripts. */
const importFile = `const losses = {}
      function importFile(file) {
        const count = losses[file] || 0
        const { src } = document.querySelector('[type=module]')
        return import(new URL(file + (count ? '?' + count : ''), src)).catch((error) => {
          losses[file] = count + 1
          throw error
        })
      }`

/**
 * Browsers from before summer 2026 remember a file that they failed to import, until the page loads anew. So each further
 * try asks for it under another URL, wherever the source says `import()`.
 *
 * Files that others import by name keep theirs: what they hold would be there twice.
 */
export const importAgain: Plugin = {
  name: 'import-again',
  apply: 'build',
  generateBundle: {
    order: 'post', // Vite reads from each `import()` what to preload with it
    handler(_options, bundle) {
      const scripts = Object.values(bundle).filter((file) => file.type === 'chunk')
      const importedByName = new Set(scripts.flatMap(({ imports }) => imports.map((file) => posix.basename(file))))
      for (const script of scripts)
        script.code = script.code.replace(/\bimport\(`\.\/([^`]+)`\)/g, (code, file: string) =>
          importedByName.has(file) ? code : `importFile(\`${file}\`)`,
        )
    },
  },
  transformIndexHtml: {
    order: 'post',
    handler: () => [{ tag: 'script', children: importFile, injectTo: 'head-prepend' }],
  },
}
