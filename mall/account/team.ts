import { amount, avatar, daysAgo, defineZone, done, forMembers, memberState, page, requires } from '../core/index.ts'

const names = '何清欢 吴立夏 阿橙爱吃果 郑谷雨 山野闲人 冯白露 小满妈妈的厨房日记与好物分享 蒋惊蛰 老韩 沈芒种 杨秋分'
const levels = ['金牌会员', '', '银牌会员', '普通用户']

/** Sums are in cents. */
const referral = (nickname: string, n: number, days: number, orders = 0, team = 0) => ({
  nickname,
  avatar: n % 7 === 4 ? '' : avatar(n),
  tem_auction_level: levels[n % levels.length],
  createtime: daysAgo(days),
  commission_total: amount(Math.round(orders / 20)),
  agentcount: team,
  ordertotal: amount(orders),
  performance: amount(orders * (1 + team)),
})

const sampleReferrals = (count: number, first: number) =>
  Array.from({ length: count }, (_, row) => {
    const n = first + row
    return referral(names.split(' ')[n % 11]!, n, 3 + row * 6.3, ((n * 7919) % 2600) * 110, (n * 5) % 9)
  })

/** A member's direct and indirect referrals, the newest first. */
const teamOf = memberState(({ hasHistory }) => ({
  direct: sampleReferrals(hasHistory ? 8 : 0, 4),
  indirect: sampleReferrals(hasHistory ? 26 : 0, 12),
}))

export default defineZone({
  routes: forMembers({
    'commission.down.uni': (_, member) =>
      done({ level1: teamOf(member).direct.length, level2: teamOf(member).indirect.length }),
    'auction.user_level': (_, { hasHistory }) => done({ status: hasHistory ? ['金牌会员', '合伙人'] : [] }),
    'commission.down.get_list': requires(['page', 'level'], (fields, member) => {
      const { direct, indirect } = teamOf(member)
      const total = [...direct, ...indirect].reduce((sum, { ordertotal }) => sum + Number(ordertotal), 0)
      return done({ performanceAll: total.toFixed(2), ...page(fields.level === '1' ? direct : indirect, fields) })
    }),
  }),
  extend: {
    'account.register': (_, { mobile = '', yqm }, { members }) => {
      const inviter = members.find((member) => member.yqm === yqm)!
      teamOf(inviter).direct.unshift(referral(`新会员${mobile.slice(-4)}`, 3, 0))
    },
  },
})
