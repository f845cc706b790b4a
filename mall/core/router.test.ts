/*
 * Checks how the router combines the routes, overrides and extensions of several zones, and how
 * the wrappers for payments refuse a request. Each test builds a small mall from zones written in
 * place and asks it by route name, as a logged-in member.
 */
import { expect, test } from 'vitest'
import { done, forPayers, refuse, requires, type Fields } from './reply.ts'
import { createRouter } from './router.ts'
import { sampleMember } from './sampleMembers.ts'
import { newSession } from './session.ts'
import type { Zone } from './zone.ts'

function mallOf(zones: Record<string, Zone>, member = sampleMember(1, '')) {
  const answer = createRouter(new Map(Object.entries(zones)))
  // The wrappers from `forMembers` refuse a session without a member, so one is set here.
  return (route: string, fields: Fields = {}) => answer(route, fields, { ...newSession('', [member]), member })
}

test('a route that two files define is an error, and so is a request that two override', () => {
  const routes = { list: () => done() }
  // No route is asked: building the router must already throw.
  expect(() => mallOf({ 'a.ts': { routes }, 'b.ts': { routes } })).toThrow(/list.*a\.ts.*b\.ts/)

  const overrides = [{ when: { type: '1' }, routes }]
  expect(() => mallOf({ 'a.ts': { overrides }, 'b.ts': { overrides } })('list', { type: '1' })).toThrow(/a\.ts.*b\.ts/)
})

test('a zone answers its own requests to a shared route, and adds to its results without touching shared data', () => {
  const shared = { list: ['shop'] }
  const ask = mallOf({
    shop: { routes: { list: ({ type }) => (type === 'bad' ? refuse('no') : done(shared)) } },
    fuel: { overrides: [{ when: { type: 'fuel' }, routes: { list: () => done({ list: ['fuel'] }) } }] },
    gift: { extend: { list: (result) => result.list.push('gift') } },
  })
  expect(ask('list', { type: 'fuel' })).toEqual(done({ list: ['fuel', 'gift'] }))
  expect(ask('list')).toEqual(done({ list: ['shop', 'gift'] }))
  // A refusal must skip `extend`: its result has no `list` to push to.
  expect(ask('list', { type: 'bad' })).toEqual(refuse('no'))
  // The zone hands out the same object each time, so a push into it would pile up over requests.
  expect(shared.list).toEqual(['shop'])
})

// `'0'` and a list under `id[]` count as present. The last row has the right password, but in a
// field that this route doesn't read.
test.each<[Fields, number]>([
  [{ id: '0', pay_pass: '123456' }, 1],
  [{ 'id[]': '7', pay_pass: '123456' }, 1],
  [{ pay_pass: '123456' }, 0],
  [{ id: '', pay_pass: '123456' }, 0],
  [{ id: 'undefined', pay_pass: '123456' }, 0],
  [{ id: '7', pay_pass: '654321' }, 0],
  [{ id: '7', pay_pwd: '123456' }, 0],
])('a payment with %o gets the status %i', (fields, status) => {
  const ask = mallOf({ shop: { routes: forPayers({ pay: requires(['id'], () => done()) }, 'pay_pass') } })
  expect(ask('pay', fields).status).toBe(status)
})

test('a member without a trade password cannot pay with an empty one', () => {
  // Comparing alone would accept this, as both passwords are empty strings.
  const ask = mallOf({ shop: { routes: forPayers({ pay: () => done() }) } }, sampleMember(1, '', { paypassword: '' }))
  expect(ask('pay', { pay_pwd: '' }).status).toBe(0)
})
