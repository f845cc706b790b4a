import { getRequestListener } from '@hono/node-server'
import { readFileSync } from 'node:fs'
import { fileURLToPath } from 'node:url'
import { runnerImport, type Connect, type Plugin, type PreviewServer } from 'vite'

const ofMall = /^\/(app|app_upload|default_imgs)\//

/**
 * Answers, in the development and preview servers, under the addresses that the client uses of the real mall. Where a
 * real one is named, the development server hands everything on to it.
 */
export function sampleMall(target = process.env.VITE_SERVER): Plugin {
  if (target) {
    const proxy = { [ofMall.source]: { target, changeOrigin: true, cookieDomainRewrite: '' } }
    return { name: 'real-mall', config: () => ({ server: { proxy } }) }
  }
  const serve = async ({ middlewares }: { middlewares: Connect.Server }) => {
    // Through Vite, because the zones are found at run time and Node can't import TypeScript.
    const { module } = await runnerImport<typeof import('./server.ts')>(
      fileURLToPath(new URL('server.ts', import.meta.url)),
    )
    const answer = getRequestListener(module.mall.fetch)
    middlewares.use((request, reply, next) => {
      const { pathname, searchParams } = new URL(request.url!, 'http://mall')
      const isWebBuild = pathname === '/app/index.php' && !searchParams.has('r')
      if (isWebBuild) request.url = '/index.html'
      if (!isWebBuild && ofMall.test(pathname)) void answer(request, reply)
      else next()
    })
  }
  const preview = async (server: PreviewServer) => {
    await serve(server)
    server.middlewares.use((request, reply, next) => {
      if (!/^\/(index\.html)?(\?|$)/.test(request.url!)) return next()
      reply.setHeader('Content-Type', 'text/html')
      reply.end(withPhone(readFileSync(`${server.config.build.outDir}/index.html`, 'utf8')))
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

/** Hands the page a tester's phone. The built application has none of it. */
function withPhone(page: string) {
  const phone = readFileSync(new URL('phone.js', import.meta.url), 'utf8')
  return page.replace('<head>', () => `<head><script>${phone}</script>`)
}
