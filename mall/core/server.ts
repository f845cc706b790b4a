/*
 * Serves the mall as a Hono app. The middleware finds or makes the visitor's session by its cookie
 * and runs the rest of the request on that session's clock; the index.php handler then replies
 * with the router's answer as JSON. Zones are loaded in a top-level await, so importers wait until
 * the router exists.
 */
import { Hono } from 'hono'
import { getCookie, setCookie } from 'hono/cookie'
import { nowMs, withClock } from './clock.ts'
import { loadZones } from './loadZones.ts'
import { pictures } from './pictures/pictures.ts'
import type { Fields } from './reply.ts'
import { createRouter } from './router.ts'
import { sampleMembers } from './sampleMembers.ts'
import { newSession, sessionStore, type Session } from './session.ts'
import { lastCode } from './sms.ts'
import { storeUpload, uploads } from './uploads.ts'
import { fromZones } from './zone.ts'

const answer = createRouter(await loadZones())
const findSession = sessionStore()

function allMembers() {
  const members = [...sampleMembers(), ...fromZones('members').flatMap((create) => create())]
  // A member that isn't the first with its id or mobile is a duplicate. Without a mobile, the id
  // alone counts.
  for (const member of members)
    if (members.find(({ mid, mobile }) => mid === member.mid || (mobile && mobile === member.mobile)) !== member)
      throw new Error(`Two sample members have the id ${member.mid} or the mobile ${member.mobile}`)
  return members
}

/** A small mall to run and test the client against. */
export const mall = new Hono<{ Variables: { session: Session } }>().route('/', uploads).route('/', pictures)

// Must stay above the handlers that read `session`, because Hono runs them in the order of
// registration.
mall.use('/app/*', (c, next) => {
  const id = getCookie(c, 'session') ?? crypto.randomUUID()
  setCookie(c, 'session', id, { httpOnly: true, sameSite: 'Lax', path: '/' })
  const session = findSession(id, () => newSession(new URL(c.req.url).origin, allMembers()))
  c.set('session', session)
  return withClock(session.clock, next)
})

for (const pages of fromZones('pages')) mall.route('/', pages)

mall.all('/app/index.php', async (c) => {
  const { session } = c.var
  const { r: route = '', ...query } = c.req.query()
  // A POST still names its route in the URL, but its other fields come from the body alone; `all`
  // keeps repeated ones as arrays.
  const fields = c.req.method === 'POST' ? await c.req.parseBody({ all: true }) : query
  if (route === 'util.uploader') return c.json(storeUpload(fields.file, session.origin))
  return c.json(answer(route, fields as Fields, session))
})

/** The newest SMS code on a phone of this session, for whoever tries the mall without one. */
mall.get('/app/phones/:mobile', (c) => c.text(lastCode(c.var.session, c.req.param('mobile'))))

/** Moves the session's clock forward by `ms`, and replies with its time. */
mall.post('/app/clock', (c) => {
  // A missing or unreadable `ms` adds 0, so the call then just reads the time.
  c.var.session.clock.offset += Number(c.req.query('ms')) || 0
  return c.json({ now: nowMs() })
})
