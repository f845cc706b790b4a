import { createHash } from 'node:crypto'
import { existsSync, readdirSync, readFileSync } from 'node:fs'
import type { BuildOptions, Plugin } from 'vite'

const filesIn = (folder: string) =>
  readdirSync(folder, { recursive: true, withFileTypes: true })
    .filter((entry) => entry.isFile())
    .map((entry) => `${entry.parentPath}/${entry.name}`.replaceAll('\\', '/'))
    .sort()

/**
 * One hash for the whole build, as the name of its folder. All screens import the core, so any change renames them
 * anyway; a hash in each name would spare phones only the libraries, and double the size of the screen table, which lists
 * every chunk.
 */
function buildHash() {
  const hash = createHash('sha256').update(`${process.env.NODE_ENV}`) // Vue's own checks depend on it
  const inputs = [...['src', 'static', 'tools'].flatMap(filesIn), 'package.json', 'package-lock.json', 'vite.config.ts']
  for (const file of inputs) if (!file.endsWith('.d.ts')) hash.update(file).update(readFileSync(file))
  return hash
}

/** The share is relative: with a fixed count, every new zone would push its own code into the chunks that all fetch. */
const percentOfPages = (percent: number) => Math.ceil((filesIn('src/pages').length * percent) / 100)

/** Matches these files and folders of `src/`. One that was renamed stops the build, instead of changing chunks unseen. */
function inSource(...paths: string[]) {
  for (const path of paths)
    if (!existsSync(`src/${path}`)) throw new Error(`tools/chunks.ts names src/${path}, which doesn't exist`)
  // The project may itself lie in a folder such as /usr/src/app.
  return new RegExp(`/src/(${paths.join('|').replaceAll('.', '\\.')})\\b(?!.*/(src|node_modules)/)`)
}
const shared = inSource('app', 'components', 'families')
const lists = inSource('families/records', 'families/lists')
const assetCard = inSource('families/records/AssetCard.vue')

const coreFiles = /\/(index|early\d*|rolldown-runtime)\.js$/

/** How the build is cut into files. `settings` are the `VITE_` variables, which end up in the code. */
export function chunks(settings: Record<string, string>): BuildOptions {
  const folder = `assets/${buildHash().update(JSON.stringify(settings)).digest('hex').slice(0, 8)}`
  return {
    chunkSizeWarningLimit: 550, // the chart library, which one screen loads
    modulePreload: {
      polyfill: false, // it would stand in the core, and come too late: see `preload.ts`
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
            {
              name: 'early',
              test: inSource('early.ts', 'app/client.ts', 'app/urls.ts', 'app/encode.ts', 'app/values.ts'),
              priority: 3,
            },
            { name: 'core', tags: ['$initial'], priority: 2 },
            { name: 'home', test: inSource('pages/tabbar/index.vue'), priority: 1 },
            {
              name: 'prompts',
              test: inSource(
                'app/vantToast.ts',
                'app/saveImg.ts',
                'components/PageFrame/PagePrompts.vue',
                'device/album.ts',
                'runtime/focus.ts',
                'runtime/keyboard.ts',
              ),
              priority: 1,
            },
            { name: 'rich', test: inSource('components/RichText/RichText.vue'), priority: 1 },
            { name: 'slides', test: inSource('components/uSwiper/uSwiper.vue'), priority: 1 },
            {
              name: 'kit',
              test: /node_modules\/(vant\/es\/(?!tab|sticky)|@vant\/use\/)/,
              minShareCount: percentOfPages(7),
            },
            {
              name: 'parts',
              test: (id) => assetCard.test(id) || (shared.test(id) && !lists.test(id)),
              minShareCount: percentOfPages(9),
            },
            {
              name: 'lists',
              test: (id) => lists.test(id) || id.includes('vant/es/tab'),
              minShareCount: percentOfPages(9),
            },
            // The way from the home tab to goods, a file for each step. Controls that forms use too stay apart.
            { name: 'pad', test: inSource('components/uCustomInput') },
            {
              name: 'controls',
              test: inSource(
                'components/BottomSheet',
                'components/ChoiceMark',
                'components/Countdown',
                'app/access.ts',
              ),
            },
            {
              name: 'quantity',
              test: inSource(
                'families/shop/quantity.ts',
                'families/shop/QuantityDialog.vue',
                'families/shop/variants.ts',
                'families/shop/ChoiceGroup.vue',
                'families/goods/texts.ts',
              ),
            },
            { name: 'catalogue', test: inSource('families/catalogue') },
            {
              name: 'zoneHome',
              test: inSource(
                'families/zoneHome',
                'components/ZoneTabBar',
                'components/uCustomTabbar',
                'components/uFshopTabbar',
                'components/uHuigouTabbar',
                'components/uLastTabbar',
                'components/uPingouTabbar',
                'components/uPinxuanTabbar',
              ),
            },
            { name: 'goodsPage', test: inSource('families/goods') },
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
