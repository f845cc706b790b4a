/**
 * Loads the page anew, for code that can't be fetched: until then, older browsers remember a lost file that others share
 * (see `tools/importAgain.ts`), and after a release the former build's files may be gone. It stays where the server
 * doesn't have the whole application to give, or where the member has found another way meanwhile.
 */
export async function reloadPage(isNeeded: () => boolean) {
  try {
    const page = await fetchPage()
    // Once fetched, they lie in the cache. Only Safari asks for them again, and may still lose one on its way.
    const files = await Promise.all(page.match(/assets\/[^"]+/g)!.map((file) => hasFile(`/${file}`)))
    if (files.every(Boolean) && isNeeded()) location.reload()
  } catch {
    // There is nothing to load.
  }
}

/** Whether the server has another build than this page's: each has a folder of its own. */
export async function hasNewBuild() {
  const folder = /assets\/[\da-f]{8}\//.exec(await fetchPage().catch(() => ''))
  return !!folder && !import.meta.url.includes(folder[0])
}

const fetchPage = async () => (await fetch(location.href, { cache: 'no-cache' })).text()

/** A server may have answered with a page of its own in place of a missing file, and the browser may have kept that. */
const hasFile = async (url: string) => (await isCode(url)) || isCode(url, 'reload')

async function isCode(url: string, cache?: RequestCache) {
  const file = await fetch(url, { cache })
  await file.text()
  return file.ok && !/html/.test(file.headers.get('content-type')!)
}
