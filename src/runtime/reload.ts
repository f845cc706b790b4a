/**
 * Loads the page anew, for code that can't be fetched: most browsers remember the failure until then, and after a release
 * the former build's files may be gone. It stays where the server doesn't have the whole application to give, or where
 * the member has found another way meanwhile.
 */
export async function reloadPage(isNeeded: () => boolean) {
  const ask = (url: string) => fetch(url, { cache: 'no-cache' })
  try {
    const page = await (await ask(location.href)).text()
    const core = await ask(/[^"]+\/index\.js/.exec(page)![0])
    // A server may answer with a page of its own in place of a missing file.
    if (core.ok && /script/.test(core.headers.get('content-type')!) && isNeeded()) location.reload()
  } catch {
    // There is nothing to load.
  }
}
