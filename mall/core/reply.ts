import type { Member } from './members.ts'
import type { Session } from './session.ts'

/** The fields of a request. A list arrives under `name[]`, the parts of a record under `name[part]`. */
export type Fields = Record<string, string>
export interface Reply {
  status: number
  result: object
}
export type Routes = Record<string, (fields: Fields, session: Session) => Reply>
export type MemberRoutes = Record<string, (fields: Fields, member: Member, session: Session) => Reply>

/** Refusals that only a fault of the client can cause. */
export const UNKNOWN_ROUTE = '接口不存在'
export const MISSING_FIELD = '缺少参数'

export const done = (result: object = {}): Reply => ({ status: 1, result })
export const refuse = (message: string, status = 0): Reply => ({ status, result: { message } })

const mapValues = <From, To>(record: Record<string, From>, map: (value: From) => To) =>
  Object.fromEntries(Object.entries(record).map(([key, value]) => [key, map(value)]))

/** Routes that answer only members who are logged in. */
export const forMembers = (routes: MemberRoutes): Routes =>
  mapValues(
    routes,
    (handler) => (fields: Fields, session: Session) =>
      session.member ? handler(fields, session.member, session) : refuse('请先登录'),
  )

type PasswordField = 'pay_pwd' | 'pay_pass' | 'password'

/** The refusal of a wrong trade password; nothing for the right one. */
export function checkTradePassword(fields: Fields, { paypassword }: Member, field: PasswordField = 'pay_pwd') {
  if (!paypassword || fields[field] !== paypassword) return refuse('交易密码错误，请重新输入')
}

/** Routes that need the member's trade password in the given field. */
export const forPayers = (routes: MemberRoutes, field?: PasswordField) =>
  forMembers(
    mapValues(
      routes,
      (handler) => (fields: Fields, member: Member, session: Session) =>
        checkTradePassword(fields, member, field) ?? handler(fields, member, session),
    ),
  )

const hasField = (fields: Fields, name: string) =>
  !['', 'undefined', 'null', 'NaN'].includes(fields[name] ?? '') ||
  Object.keys(fields).some((key) => key.startsWith(`${name}[`))

/** Refuses a request in which one of these fields is missing or empty. */
export const requires =
  <Name extends string, Rest extends unknown[]>(
    names: Name[],
    handler: (fields: Fields & Record<Name, string>, ...rest: Rest) => Reply,
  ) =>
  (fields: Fields, ...rest: Rest) => {
    const missing = names.filter((name) => !hasField(fields, name))
    if (missing.length) return refuse(`${MISSING_FIELD}：${missing.join('、')}`)
    return handler(fields as Fields & Record<Name, string>, ...rest)
  }

/** One page of a list, with its full length. */
export function page<Row>(rows: Row[], { page = '1' }: Fields, size = 20) {
  const from = (Number(page) - 1) * size
  return { total: rows.length, list: rows.slice(from, from + size) }
}

/** The items of a list that a request carries in one field. */
export const listOf = (fields: Fields, name: string) => [fields[`${name}[]`] ?? []].flat()

/** The row with the id that a request names. */
export const byId = <Row extends { id: number | string }>(rows: readonly Row[], id?: number | string) =>
  rows.find((row) => String(row.id) === String(id))
