import type { Plugin } from 'vite'

/** The browser fetches the entry screen beside the application's core, not after it. */
export const preloadHome: Plugin = {
  name: 'preload-home',
  transformIndexHtml: {
    order: 'post',
    handler(_html, { bundle }) {
      const home = Object.values(bundle ?? {}).find(
        (file) => file.type === 'chunk' && file.facadeModuleId?.endsWith('pages/tabbar/index.vue'),
      )
      if (home?.type !== 'chunk') return
      const styles = [...(home.viteMetadata?.importedCss ?? [])].map((href) => ({ rel: 'preload', as: 'style', href }))
      const code = [home.fileName, ...home.imports].map((href) => ({ rel: 'modulepreload', crossorigin: true, href }))
      return [...code, ...styles].map(({ href, ...attrs }) => ({ tag: 'link', attrs: { ...attrs, href: `/${href}` } }))
    },
  },
}
