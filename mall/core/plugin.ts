import { getRequestListener } from '@hono/node-server'
import { readFileSync } from 'node:fs'
import { fileURLToPath } from 'node:url'
import { runnerImport, type Connect, type Plugin, type PreviewServer } from 'vite'

const mallPaths = /^\/(app|app_upload|default_imgs)\//

/**
 * Serves the sample mall in the development and preview servers, at the URLs of the real one. With a `target`, they
 * proxy to that real mall.
 */
export function sampleMall(target?: string): Plugin {
  if (target) {
    // A real mall refuses posts that come from elsewhere.
    const headers = { origin: new URL(target).origin }
    const proxy = { [mallPaths.source]: { target, changeOrigin: true, headers, cookieDomainRewrite: '' } }
    return { name: 'real-mall', config: () => ({ server: { proxy } }) }
  }
  const serve = async ({ middlewares }: { middlewares: Connect.Server }) => {
    // Through Vite, because the zones are found at run time and Node can't import TypeScript.
    const { module } = await runnerImport<typeof import('./server.ts')>(
      fileURLToPath(new URL('server.ts', import.meta.url)),
    )
    const answer = getRequestListener(module.mall.fetch)
    middlewares.use((request, response, next) => {
      const { pathname, searchParams } = new URL(request.url!, 'http://mall')
      const isWebBuild = pathname === '/app/index.php' && !searchParams.has('r')
      if (isWebBuild) request.url = '/index.html'
      if (!isWebBuild && mallPaths.test(pathname)) void answer(request, response)
      else next()
    })
  }
  const preview = async (server: PreviewServer) => {
    await serve(server)
    server.middlewares.use((request, response, next) => {
      if (!/^\/(index\.html)?(\?|$)/.test(request.url!)) return next()
      response.setHeader('Content-Type', 'text/html')
      response.end(withPhone(readFileSync(`${server.config.build.outDir}/index.html`, 'utf8')))
    })
  }
  return {
    name: 'sample-mall',
    apply: (_, { mode }) => mode !== 'test',
    configureServer: serve,
    configurePreviewServer: preview,
    transformIndexHtml: (page, { server }) => (server ? withPhone(page) : page),
  }
}

/** Adds the script that stands in for a phone's own apps. The built application doesn't contain it. */
function withPhone(page: string) {
  const phone = readFileSync(new URL('phone.js', import.meta.url), 'utf8')
  return page.replace('<head>', () => `<head><script>${phone}</script>`)
}
