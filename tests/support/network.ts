import type { Page, Request } from '@playwright/test'

type Fields = Record<string, string>

const isRoute = (route: string) => (url: URL) => url.searchParams.get('r') === route
const fieldsOf = (request: Request): Fields => Object.fromEntries(new URLSearchParams(request.postData() ?? ''))

/** Answers a route in place of the mall: always, or so many `times`. */
export const answer = (
  page: Page,
  route: string,
  result: unknown,
  { status = 1, times }: { status?: number; times?: number } = {},
) => page.route(isRoute(route), (request) => request.fulfill({ json: { status, result } }), { times })

/** Refuses a route in place of the mall. */
export const refuse = (page: Page, route: string, message = '', times?: number) =>
  answer(page, route, { message }, { status: 0, times })

/** Changes the mall's own result before the client gets it. */
export const amend = (page: Page, route: string, change: (result: any) => void, times?: number) =>
  page.route(
    isRoute(route),
    async (request) => {
      const json = await (await request.fetch()).json()
      change(json.result)
      await request.fulfill({ json })
    },
    { times },
  )

/** Loses the request on its way: the mall never sees it. */
export const drop = (page: Page, route: string, times?: number) =>
  page.route(isRoute(route), (request) => request.abort(), { times })

/** Loses the reply: the mall has done what was asked, but the client never hears of it. */
export const dropReply = (page: Page, route: string, times?: number) =>
  page.route(isRoute(route), (request) => request.fetch().then(() => request.abort()), { times })

/**
 * Delays a route's requests, or those that `only` picks, until the returned function is called. That lets all of them
 * go, and later ones pass; it resolves when the page has had the replies.
 */
export async function hold(page: Page, route: string, only: (fields: Fields) => unknown = () => true) {
  let release!: () => void
  const released = new Promise<void>((resolve) => (release = resolve))
  const held: Request[] = []
  await page.route(isRoute(route), async (request) => {
    if (only(fieldsOf(request.request()))) {
      held.push(request.request())
      await released
    }
    await request.fallback()
  })
  return async () => {
    release()
    // A test need not wait for this, so the page may be gone by now.
    await Promise.allSettled(held.map(async (request) => (await request.response())?.finished()))
    await flush(page).catch(() => {})
  }
}

/**
 * Holds back the first reply of a route, from a mall that has acted at once, until the returned function is called.
 * That resolves when the page has had the reply.
 */
export async function holdReply(page: Page, route: string) {
  let release!: () => void
  let arrived!: () => void
  const released = new Promise<void>((resolve) => (release = resolve))
  const arrival = new Promise<void>((resolve) => (arrived = resolve))
  await page.route(
    isRoute(route),
    async (request) => {
      const response = await request.fetch()
      await released
      await request.fulfill({ response })
      arrived()
    },
    { times: 1 },
  )
  return async () => {
    release()
    await arrival
    await flush(page)
  }
}

/** Collects the fields of each request to a route. */
export function listen(page: Page, route: string) {
  const requests: Fields[] = []
  page.on('request', (request) => {
    if (isRoute(route)(new URL(request.url()))) requests.push(fieldsOf(request))
  })
  return requests
}

/** Lets the page finish what it has begun, by one round trip. Await it before asserting that nothing was sent. */
export const flush = (page: Page) =>
  page.evaluate(async () => void (await (await fetch('/app/clock', { method: 'POST' })).text()))
