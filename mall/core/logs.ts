import { ensureHistory, insertByTime } from './history.ts'
import type { Member } from './members.ts'
import { amount, cents } from './money.ts'
import { done, forMembers, MISSING_FIELD, page, refuse, type Fields } from './reply.ts'
import { memberState } from './state.ts'

/** A row of a list, as the client gets it. */
export type LogRow = Record<string, unknown>

const logsOf = memberState((): Record<string, LogRow[]> => ({}))

const timeOf = (row: LogRow) => String(row.create_time ?? row.createtime ?? row.send_time ?? row.date ?? '')

/** A member's records, named after the route that lists them; the newest first. */
export function logOf(member: Member, route: string) {
  ensureHistory(member, route)
  return (logsOf(member)[route] ??= [])
}

export const log = (member: Member, route: string, row: LogRow) => insertByTime(logOf(member, route), row, timeOf)

/** The field of a range's first day, where it isn't `start_time`. */
const firstDays = {
  startdate: [
    'auction.log.get_coin_log',
    'auction.reward.get_reward',
    'member.log.get_qs_chu_list',
    'member.log.get_qs_credit_list',
  ],
  starttime: [
    'auction.fuel.to_fuel_list',
    'f_shop.credit_xfj_to_f_point_list',
    'f_shop.to_f1_point_log',
    'f_shop.to_f_right_list',
    'hui_shop.red_point_release_log',
    'member.e_credit_to_credit1_list',
    'member.wallet.get_record',
  ],
  dateStart: ['auction.user_profit_list'],
}

/** The refusal of a range whose first day has another name than the route's own. */
export function checkDates(route: string, fields: Fields) {
  const [own = 'start_time'] = Object.entries(firstDays).find(([, routes]) => routes.includes(route)) ?? []
  const hasOther = ['start_time', ...Object.keys(firstDays)].some((name) => name !== own && name in fields)
  if (hasOther) return refuse(`${MISSING_FIELD}：${own}`)
}

/** The rows within a request's dates that match it in every field that both have. */
export function search<Row extends LogRow>(rows: Row[], fields: Fields) {
  const { start_time, starttime, startdate, end_time, enddate, endtime, ...filters } = fields
  const from = start_time || starttime || startdate || ''
  const to = end_time || endtime || enddate || '9'
  return rows.filter((row) => {
    const day = timeOf(row).slice(0, 10)
    const isInRange = day >= from && day <= to
    return isInRange && Object.entries(filters).every(([name, filter]) => matches(name, filter, row[name]))
  })
}

const matches = (name: string, filter: string, value: unknown) =>
  value === undefined || !filter || `${value}` === filter || (/^(user|transfer)_type$/.test(name) && filter === '0')

export const sumOf = (rows: LogRow[], field: string) =>
  amount(rows.reduce((sum, row) => sum + cents(`${row[field] ?? 0}`), 0))

/** Routes that list their logs as they were written, filtered and in pages. */
export const logRoutes = (...routes: string[]) =>
  forMembers(
    Object.fromEntries(
      routes.map((route) => [route, (fields, member) => done(page(search(logOf(member, route), fields), fields))]),
    ),
  )
