import type { Plugin } from 'vite'

/** The browser fetches the entry screen beside the application's core, not after it. */
export const preloadHome: Plugin = {
  name: 'preload-home',
  transformIndexHtml: {
    order: 'post',
    handler(_html, { bundle }) {
      const home = Object.values(bundle ?? {}).find(
        (file) => file.type === 'chunk' && file.moduleIds.some((id) => id.endsWith('pages/tabbar/index.vue')),
      )
      if (home?.type !== 'chunk') return
      const code = [home.fileName, ...home.imports].map((href) => ({ rel: 'modulepreload', href }))
      const styles = [...(home.viteMetadata?.importedCss ?? [])].map((href) => ({ rel: 'preload', as: 'style', href }))
      return [...code, ...styles].map(({ href, ...attrs }) => ({
        tag: 'link',
        attrs: { ...attrs, crossorigin: true, href: `/${href}` },
        injectTo: 'head', // after the core, which is needed first
      }))
    },
  },
}
