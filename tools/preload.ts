import { resolve } from 'node:path'
import type { HtmlTagDescriptor, Plugin, Rolldown } from 'vite'

/** The chunks that nearly every screen but the home needs: see `chunks.ts`. */
const common = ['table', 'kit', 'prompts', 'parts']

const filesOf = (chunks: Rolldown.OutputChunk[]) => [
  ...new Set(chunks.flatMap(({ fileName, imports }) => [fileName, ...imports])),
]

/**
 * WebKit keeps a file that failed to preload, and any browser keeps a page that came in place of a file: even a reload
 * fails by it. Asking for the file by other means makes them forget it.
 *
 * Without its styles, or a script that isn't `async`, the page is dead: the class `lost` says so, and a tap loads it anew
 * if the server is there. It waits for a pointer, as iPhones report no click beside buttons and links.
 */
const handleLostFiles = `addEventListener('error', ({ target: { rel, async, href, src } }) => {
        const isDead = rel === 'stylesheet' || async === false
        if (isDead) document.documentElement.className = 'lost'
        if (isDead || /preload/.test(rel))
          fetch(href || src, { cache: 'reload' }).then((file) => file.text()).catch(() => {})
      }, true)
      addEventListener('pointerup', () => {
        if (!document.querySelector('.lost')) return
        fetch('', { cache: 'reload' }).then(({ ok }) => ok && location.reload(), () => {})
      })`

/** Makes the browser fetch the first screen's code in parallel with the core, and the home's data before both. */
export const preload: Plugin = {
  name: 'preload',
  apply: 'build',
  buildStart() {
    this.emitFile({ type: 'chunk', id: 'src/early.ts' })
  },
  // Vite's own helper waits for styles as well, which lie in our scripts. The home would fetch half a kilobyte for that.
  resolveId: { order: 'pre', filter: { id: /preload-helper/ }, handler: () => resolve('src/runtime/preload.ts') },
  transformIndexHtml: {
    order: 'post',
    handler(html, { bundle }): HtmlTagDescriptor[] {
      const chunks = Object.values(bundle ?? {}).filter((file) => file.type === 'chunk')
      const chunkWith = (module: string) => chunks.find(({ moduleIds }) => moduleIds.some((id) => id.endsWith(module)))!
      const early = chunkWith('src/early.ts')
      const forHome = filesOf([chunkWith('pages/tabbar/index.vue')])
      const forOthers = filesOf(chunks.filter(({ name }) => common.includes(name))).filter(
        (file) => !forHome.includes(file),
      )
      // Safari knows "modulepreload" only since version 17.
      const preloadUnlessHome = `if (!['', '#/pages/tabbar/index'].includes(location.hash))
        for (const file of ${JSON.stringify(forOthers)}) {
          const link = document.createElement('link')
          const rel = link.relList.supports('modulepreload') ? 'modulepreload' : 'preload'
          document.head.append(Object.assign(link, { rel, as: 'script', crossOrigin: '', href: '/' + file }))
        }`
      return [
        { tag: 'script', children: handleLostFiles, injectTo: 'head-prepend' },
        {
          tag: 'script',
          attrs: { type: 'module', async: true, crossorigin: true, src: `/${early.fileName}` },
          injectTo: 'head-prepend',
        },
        // The rest stands after the core, which is needed first.
        ...forHome
          .filter((file) => !html.includes(file))
          .map((file) => ({
            tag: 'link',
            attrs: { rel: 'modulepreload', href: `/${file}`, crossorigin: true },
            injectTo: 'head' as const,
          })),
        { tag: 'script', children: preloadUnlessHome, injectTo: 'head' },
      ]
    },
  },
}
