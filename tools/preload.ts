import type { HtmlTagDescriptor, Plugin, Rolldown } from 'vite'

/** The chunks that nearly every screen but the home needs: see `chunks.ts`. */
const common = ['table', 'kit', 'prompts', 'parts']

function linksTo(chunks: Rolldown.OutputChunk[]) {
  const code = new Set(chunks.flatMap(({ fileName, imports }) => [fileName, ...imports]))
  return [...code].map((file) => ({ rel: 'modulepreload', href: `/${file}` }))
}

/** Makes the browser fetch the first screen's code in parallel with the core, and the home's data before both. */
export const preload: Plugin = {
  name: 'preload',
  apply: 'build',
  buildStart() {
    this.emitFile({ type: 'chunk', id: 'src/early.ts' })
  },
  transformIndexHtml: {
    order: 'post',
    handler(_html, { bundle }): HtmlTagDescriptor[] {
      const chunks = Object.values(bundle ?? {}).filter((file) => file.type === 'chunk')
      const chunkWith = (module: string) => chunks.find(({ moduleIds }) => moduleIds.some((id) => id.endsWith(module)))!
      const early = chunkWith('src/early.ts')
      const forHome = linksTo([chunkWith('pages/tabbar/index.vue')])
      const forOthers = linksTo(chunks.filter(({ name }) => common.includes(name))).filter(
        ({ href }) => !forHome.some((link) => link.href === href),
      )
      const preloadUnlessHome = `if (!['', '#/pages/tabbar/index'].includes(location.hash))
        for (const link of ${JSON.stringify(forOthers)})
          document.head.append(Object.assign(document.createElement('link'), link, { crossOrigin: '' }))`
      return [
        {
          tag: 'script',
          attrs: { type: 'module', async: true, crossorigin: true, src: `/${early.fileName}` },
          injectTo: 'head-prepend',
        },
        // The rest stands after the core, which is needed first.
        ...forHome.map((link) => ({ tag: 'link', attrs: { ...link, crossorigin: true }, injectTo: 'head' as const })),
        { tag: 'script', children: preloadUnlessHome, injectTo: 'head' },
      ]
    },
  },
}
