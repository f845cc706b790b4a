import { createHash } from 'node:crypto'
import { readdirSync, readFileSync } from 'node:fs'
import { join } from 'node:path'
import type { BuildOptions, Plugin } from 'vite'

const root = new URL('..', import.meta.url).pathname
const filesIn = (folder: string) =>
  readdirSync(join(root, folder), { recursive: true, withFileTypes: true })
    .filter((entry) => entry.isFile())
    .map((entry) => join(entry.parentPath, entry.name))
    .sort()

/**
 * One hash for the whole build, as the name of its folder. Every chunk imports the core, so any change renames all of
 * them anyway; a hash in each name would only double the size of the screen table, which lists them all.
 */
function buildHash() {
  const hash = createHash('sha256')
  const inputs = [
    ...['src', 'static', 'tools'].flatMap(filesIn),
    ...['package-lock.json', 'vite.config.ts'].map((file) => join(root, file)),
  ]
  for (const file of inputs)
    if (!file.endsWith('.d.ts')) hash.update(file.slice(root.length)).update(readFileSync(file))
  return hash
}

/** The share is relative: with a fixed count, every new zone would push its own code into the chunks that all fetch. */
const percentOfPages = (percent: number) => Math.ceil((filesIn('src/pages').length * percent) / 100)

const coreFiles = /\/(index|early\d*|rolldown-runtime)\.js$/

/** How the build is cut into files. `settings` are the `VITE_` variables, which end up in the code. */
export function chunks(settings: Record<string, string>): BuildOptions {
  const folder = `assets/${buildHash().update(JSON.stringify(settings)).digest('hex').slice(0, 8)}`
  return {
    chunkSizeWarningLimit: 550, // the chart library, which one screen loads
    modulePreload: {
      // The screen table lists what each screen preloads: not the core, nor the file that it imports at once anyway.
      resolveDependencies: (file, imports, { hostType }) =>
        hostType === 'html' ? imports : imports.filter((one) => one !== file && !coreFiles.test(one)),
    },
    rolldownOptions: {
      output: {
        entryFileNames: `${folder}/[name].js`,
        chunkFileNames: `${folder}/[name].js`,
        assetFileNames: `${folder}/[name][extname]`,
        codeSplitting: {
          // What most screens share comes in few files: on a mobile network each file costs a round trip.
          groups: [
            { name: 'early', test: /src\/(early|app\/(client|urls|encode|values))\.ts/, priority: 3 },
            { name: 'core', tags: ['$initial'], priority: 2 },
            { name: 'home', test: /pages\/tabbar\/index\.vue/, priority: 1 },
            { name: 'prompts', test: /vantToast\.ts|PagePrompts\.vue/, priority: 1 },
            { name: 'rich', test: /RichText\.vue/, priority: 1 },
            { name: 'slides', test: /uSwiper\.vue/, priority: 1 },
            {
              name: 'kit',
              test: /node_modules\/(vant\/es\/(?!tab|sticky)|@vant\/use\/)/,
              minShareCount: percentOfPages(7),
            },
            {
              name: 'parts',
              test: /src\/(app|components|families)\/(?!records\/(?!AssetCard)|lists)/,
              minShareCount: percentOfPages(9),
            },
            { name: 'lists', test: /families\/(records|lists)\/|vant\/es\/tab/, minShareCount: percentOfPages(9) },
            // The way from the home tab to goods, a file for each step. Controls that forms use too stay apart.
            { name: 'pad', test: /components\/uCustomInput\// },
            { name: 'controls', test: /components\/(BottomSheet|ChoiceMark|Countdown)\/|app\/access\.ts/ },
            {
              name: 'quantity',
              test: /families\/(shop\/(quantity|QuantityDialog|variants|ChoiceGroup)|goods\/texts)\./,
            },
            { name: 'catalogue', test: /families\/catalogue\// },
            { name: 'zoneHome', test: /families\/zoneHome\/|components\/(ZoneTabBar|u\w+Tabbar)\// },
            { name: 'goodsPage', test: /families\/goods\// },
          ],
        },
      },
    },
  }
}

/** A chunk carries its own styles: a file of a few hundred bytes would cost the phone a round trip of its own. */
export const inlineStyles: Plugin = {
  name: 'inline-styles',
  apply: 'build',
  enforce: 'post',
  generateBundle(_options, bundle) {
    const scripts = Object.values(bundle).filter((file) => file.type === 'chunk')
    const usersOf = (file: string) => scripts.filter(({ viteMetadata }) => viteMetadata?.importedCss.has(file))
    for (const [file, asset] of Object.entries(bundle)) {
      const [script, ...others] = usersOf(file)
      if (asset.type !== 'asset' || !script || script.isEntry || others.length) continue
      const style = `{textContent:${JSON.stringify(String(asset.source))}}`
      script.code = `document.head.append(Object.assign(document.createElement("style"),${style}));${script.code}`
      script.viteMetadata!.importedCss.delete(file)
      delete bundle[file]
    }
  },
}
