import { daysAgo } from './clock.ts'
import { log, logOf, search, sumOf, type LogRow } from './logs.ts'
import type { Member } from './members.ts'
import { amount } from './money.ts'
import { avatar } from './pictures/pictures.ts'
import { done, forMembers, page, refuse, requires, type Fields } from './reply.ts'
import type { History } from './zone.ts'

/** What a zone pays: the `type` that asks for it, the field of its total, and the names of its categories. */
export type IncomeKind = [type: number, total: string, categories: string[]]

/** Writes a line into a zone's income. `category` is the position in the kind's list, `num` is in hundredths. */
export function earn(member: Member, listRoute: string, kind: number, category: number, num: number, more: LogRow) {
  log(member, listRoute, {
    kind,
    profit_type: categoryValue(kind, category),
    date: daysAgo(0),
    price: amount(num),
    ...more,
  })
}

const categoryValue = (kind: number, position: number) => kind * 10 + position

/** A past for every kind: more than a page of its first category, and some lines of each other one. */
export const sampleIncome = (
  listRoute: string,
  kinds: IncomeKind[],
  more: (line: { day: number; date: string; category: string }) => LogRow = () => ({}),
): History => ({
  of: [listRoute],
  create(member) {
    if (!member.hasHistory) return
    for (const [kind, , categories] of kinds)
      for (let day = 48; day > 0; day--) {
        const position = day % 2 ? 0 : (day / 2) % (categories.length || 1)
        const category = categories[position] ?? '活动奖励'
        const date = daysAgo(day - 1 + ((day + kind) % 7) / 9)
        earn(
          member,
          listRoute,
          kind,
          position,
          60 + ((day * 373 + kind * 911 + listRoute.length * 557) % (1800 + 1300 * kind)),
          {
            sn: `SC${date.replace(/\D/g, '')}${1000 + day * 37 + kind}`,
            date,
            type_name: category,
            ...more({ day, date, category }),
          },
        )
      }
  },
})

/** The totals of all kinds, with the figures and categories of one. */
export function incomeSummary(
  member: Member,
  listRoute: string,
  kinds: IncomeKind[],
  [type, , categories]: IncomeKind,
) {
  const linesOf = (kind: number, from = '') => search(logOf(member, listRoute), { kind: `${kind}`, start_time: from })
  const since = (days: number) => sumOf(linesOf(type, daysAgo(days).slice(0, 10)), 'price')
  return {
    ...Object.fromEntries(kinds.map(([kind, total]) => [total, sumOf(linesOf(kind), 'price')])),
    profit_count: [
      { name: '今日收益', value: since(0) },
      { name: '近7日收益', value: since(6) },
      { name: '近30日收益', value: since(29) },
    ],
    profit_type: categories.map((name, position) => ({ name, value: categoryValue(type, position) })),
  }
}

const levelOf = (member: Member, level: object) =>
  member.hasHistory ? level : Object.fromEntries(Object.keys(level).map((field) => [field, '普通会员']))

/** A zone's two income routes. `level` holds the fields that name the level of a member with a past. */
export const incomeRoutes = (module: string, kinds: IncomeKind[], level: object = {}) =>
  forMembers({
    [`${module}.user_profit_detail`]: requires(['type'], ({ type }, member) => {
      const kind = kinds.find(([code]) => code === Number(type))
      if (!kind) return refuse('收益类型不存在')
      return done({ ...levelOf(member, level), ...incomeSummary(member, `${module}.user_profit_list`, kinds, kind) })
    }),
    [`${module}.user_profit_list`]: requires(['page', 'type'], ({ type, ...fields }, member) =>
      done(page(search(logOf(member, `${module}.user_profit_list`), { ...fields, kind: type }), fields)),
    ),
  })

const nicknames =
  `苏晚晴 老赵的茶铺 阿禾 顾一舟 糖糖妈 沈南风 爱逛集市的小鹿和她的朋友们 何田田 山间明月 吴老师 小满同学 江畔人家
  米粒 郑好 海风吹过 许三多福 橙子姐 韩冬 一叶知秋 罗小北 花间集 唐果果 老街坊 宋清和 麦田守望 冯春来`.split(/\s+/)

/** The people whom a member has brought in, with what they have done in one zone. */
export const channelOf = (member: Member, module: string) =>
  (member.hasHistory ? nicknames : []).map((nickname, n) => {
    const order_num = (n * 7 + module.length * 5) % 31
    return {
      id: 100 + n,
      nickname,
      avatar: n % 6 === 4 ? '' : avatar(n),
      fans: (n * n * 3 + 12) % 140,
      order_num,
      order_flowing: amount(order_num * (18_900 + n * 1270)),
    }
  })
type ChannelRow = ReturnType<typeof channelOf>[number]

/** A zone's channel list. `row` adds to each row, `head` to the reply. */
export const channelRoute = (
  module: string,
  { row, head }: { row?: (one: ChannelRow) => object; head?: (all: ChannelRow[]) => object } = {},
) =>
  forMembers({
    [`${module}.team_list`]: requires(['page'], (fields: Fields, member: Member) => {
      const all = channelOf(member, module)
      const rows = all.map((one) => ({ ...one, ...row?.(one) }))
      return done({ ...head?.(all), ...page(rows, fields) })
    }),
  })
