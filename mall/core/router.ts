/*
 * Turns the zones' route tables into one answering function; building it throws when two zones
 * define the same route. A request goes through the date check, then a matching override or else
 * the owning zone's handler, and lastly the refusal. Extensions for that route then amend a copy
 * of a result with status 1.
 */
import { checkDates } from './logs.ts'
import { refuse, UNKNOWN_ROUTE, type Fields, type Reply } from './reply.ts'
import type { Session } from './session.ts'
import type { Override, Zone } from './zone.ts'

/**
 * The object form compares strictly, so the text '1' doesn't match the number 1; an empty object
 * matches any request.
 */
const matches = ({ when }: Override, fields: Fields, session: Session) =>
  typeof when === 'function' ? when(fields, session) : Object.keys(when).every((name) => fields[name] === when[name])

/** Joins the zones' routes into one function that answers a request. */
export function createRouter(zones: Map<string, Zone>) {
  const files = new Map<string, string>()
  for (const [file, { routes = {} }] of zones)
    for (const name of Object.keys(routes)) {
      if (files.has(name)) throw new Error(`The route ${name} is defined twice: in ${files.get(name)} and in ${file}`)
      files.set(name, file)
    }
  const overrides = [...zones].flatMap(([file, zone]) => (zone.overrides ?? []).map((one) => ({ file, ...one })))

  function handlerFor(name: string, fields: Fields, session: Session) {
    // A second match is an error, so the order of the zones never decides between overrides.
    const [first, second] = overrides.filter((one) => Object.hasOwn(one.routes, name) && matches(one, fields, session))
    if (second) throw new Error(`Both ${first!.file} and ${second.file} override this request to ${name}`)
    return (first ?? zones.get(files.get(name) ?? ''))?.routes?.[name]
  }

  return (name: string, fields: Fields, session: Session): Reply => {
    const reply =
      checkDates(name, fields) ?? handlerFor(name, fields, session)?.(fields, session) ?? refuse(UNKNOWN_ROUTE)
    const extensions = [...zones.values()].flatMap(({ extend }) => extend?.[name] ?? [])
    if (reply.status !== 1 || !extensions.length) return reply
    // A copy, because a result may hold objects that all sessions share.
    const result = structuredClone(reply.result)
    // They change `result` in place, in zone order; what they return is ignored.
    for (const extend of extensions) extend(result, fields, session)
    return { ...reply, result }
  }
}
