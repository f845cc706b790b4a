import type { HtmlTagDescriptor, Plugin, Rolldown } from 'vite'

/** The chunks that nearly every screen but the home needs: see `chunks.ts`. */
const common = ['table', 'kit', 'prompts', 'parts']

const filesOf = (chunks: Rolldown.OutputChunk[]) => [
  ...new Set(chunks.flatMap(({ fileName, imports }) => [fileName, ...imports])),
]

/**
 * WebKit keeps a file that failed to preload, and even a reload fails by it. Asking for it by other means, also in vain,
 * makes WebKit forget it.
 *
 * Without its styles, or a script that isn't `async`, the page is dead: the class `lost` says so, and a tap loads it anew
 * if the server is there. The browser may have kept a page that came in place of a lost file, so it fetches that anew too.
 * It waits for a pointer: iPhones report no click beside buttons and links.
 */
const handleLostFiles = `const lostFiles = []
      addEventListener('error', ({ target: { rel, async, href, src } }) => {
        if (/preload/.test(rel)) fetch(href).then((file) => file.text()).catch(() => {})
        else if (rel === 'stylesheet' || async === false) document.documentElement.className = 'lost'
        else return
        lostFiles.push(href || src)
      }, true)
      addEventListener('pointerup', () => {
        if (!document.querySelector('.lost')) return
        const answers = [location.href, ...lostFiles].map((url) => fetch(url, { cache: 'reload' }))
        Promise.all(answers).then(([page]) => page.ok && location.reload(), () => {})
      })`

/** Makes the browser fetch the first screen's code in parallel with the core, and the home's data before both. */
export const preload: Plugin = {
  name: 'preload',
  apply: 'build',
  buildStart() {
    this.emitFile({ type: 'chunk', id: 'src/early.ts' })
  },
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
