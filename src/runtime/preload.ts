const rel = document.createElement('link').relList.supports('modulepreload') ? 'modulepreload' : 'preload'

/**
 * Vite calls this for each `import()`, with the files that the imported one needs: they come along with it. Not without
 * a network: older browsers would remember them as lost, and the next try could only bring the imported one.
 */
export function __vitePreload<Code>(importCode: () => Promise<Code>, needed: string[]) {
  for (const file of navigator.onLine ? needed : []) {
    if (document.head.querySelector(`[href="/${file}"]`)) continue
    const link = document.createElement('link')
    document.head.append(Object.assign(link, { rel, as: 'script', crossOrigin: '', href: `/${file}` }))
  }
  return importCode()
}
