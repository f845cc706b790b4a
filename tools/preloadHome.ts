import type { Plugin } from 'vite'

/** Makes the browser fetch the home's code in parallel with the core, and request its data before both. */
export const preloadHome: Plugin = {
  name: 'preload-home',
  apply: 'build',
  buildStart() {
    this.emitFile({ type: 'chunk', id: 'src/early.ts' })
  },
  transformIndexHtml: {
    order: 'post',
    handler(_html, { bundle }) {
      const chunks = Object.values(bundle ?? {}).filter((file) => file.type === 'chunk')
      const chunkWith = (module: string) => chunks.find(({ moduleIds }) => moduleIds.some((id) => id.endsWith(module)))!
      const [early, home] = [chunkWith('src/early.ts'), chunkWith('pages/tabbar/index.vue')]
      const code = [home.fileName, ...home.imports].map((href) => ({ rel: 'modulepreload', href }))
      const styles = [...(home.viteMetadata?.importedCss ?? [])].map((href) => ({ rel: 'preload', as: 'style', href }))
      return [
        {
          tag: 'script',
          attrs: { type: 'module', async: true, crossorigin: true, src: `/${early.fileName}` },
          injectTo: 'head-prepend',
        },
        ...[...code, ...styles].map(({ href, ...attrs }) => ({
          tag: 'link',
          attrs: { ...attrs, crossorigin: true, href: `/${href}` },
          injectTo: 'head' as const, // after the core, which is needed first
        })),
      ]
    },
  },
}
