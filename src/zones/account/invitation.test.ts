/*
 * Checks that a code names its channel only with exactly three parts, even empty ones; otherwise
 * the fallback, channel 7 and team 1, applies.
 */
import { expect, test } from 'vitest'
import { splitInvitation } from './invitation'

test.each([
  ['PF39', 'PF39', 7, 1],
  [' PF39 ', 'PF39', 7, 1],
  ['PF39_21_3', 'PF39', '21', '3'],
  ['PF39__', 'PF39', '', ''],
  ['PF39_21', 'PF39', 7, 1],
  ['PF39_21_3_4', 'PF39', 7, 1],
])('the invitation code "%s" stands for %s in channel %s, team %s', (code, yqm, e_team, team_index) => {
  expect(splitInvitation(code, { e_team: 7, team_index: 1 })).toEqual({ yqm, e_team, team_index })
})
