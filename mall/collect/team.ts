/*
 * Shows a member's team and lets the member place someone in it under a node. The team is built
 * once per member and then changed in place, so a placement shows in later lists. Both the sample
 * placements and the real ones take their fields from `placedUnder`.
 */
import {
  amount,
  byId,
  channelOf,
  daysAgo,
  defineZone,
  done,
  forMembers,
  forPayers,
  memberState,
  now,
  page,
  refuse,
  requires,
  sumOf,
  type Member,
} from '../core/index.ts'

const placedUnder = ({ avatar, nickname, mobile }: Record<'avatar' | 'nickname' | 'mobile', string>, at: string) => ({
  change_agent_status: 1,
  change_agent_info: { avatar, nickname, mobile, is_change_agent_time: at },
})

const teamOf = memberState((member) => {
  // The position decides the sample traits: the first nine are level 1, and positions 1, 4, 7 and
  // so on are nodes.
  const team = channelOf(member, 'gather').map(({ id, nickname, avatar, fans, order_num, order_flowing }, n) => ({
    id,
    nickname,
    avatar,
    mobile: `137****${2100 + n * 173}`,
    level: n < 9 ? 1 : 2,
    createtime: daysAgo(20 + n * 6.3).slice(0, 10),
    inc_user: fans,
    flowing: amount(order_num * 3000),
    all_flowing: order_flowing,
    change_agent_status: n % 5 === 3 ? 2 : 0,
    is_node: n % 3 === 1 ? 1 : 0,
  }))
  // Runs after the team is built because it needs the finished entry 1, which is a node. A team
  // too short to have an entry 2 never reaches it.
  for (const one of team.filter((_, n) => n % 5 === 2)) Object.assign(one, placedUnder(team[1]!, daysAgo(9)))
  return team
})

const place = requires(['change_user_id', 'agent_user_id'], (fields, member: Member) => {
  const [one, node] = [byId(teamOf(member), fields.change_user_id), byId(teamOf(member), fields.agent_user_id)]
  // Any status but 0 bars a placement, so nobody is placed twice.
  if (!one || one.change_agent_status) return refuse('该会员不可安置')
  if (!node?.is_node) return refuse('该会员不能作为节点人')
  if (one === node) return refuse('不能将会员安置给其本人')
  Object.assign(one, placedUnder(node, now()))
  return done()
})

export default defineZone({
  routes: {
    ...forMembers({
      'gather.get_list': requires(['page', 'level'], (fields, member) => {
        const team = teamOf(member)
        // The totals cover the whole team, whatever level is asked for; newcomers get `false`
        // instead.
        const info = member.hasHistory && {
          gather_level_name: '银牌团长',
          all_flowing: sumOf(team, 'flowing'),
          team_success_num: '5000.00',
          team_num: team.filter(({ is_node }) => is_node).length,
        }
        const rows = team.filter(({ level }) => level === Number(fields.level))
        return done({ info, ...page(rows, fields) })
      }),
    }),
    ...forPayers({ 'member.p_agent_edit': place }, 'pay_pass'),
  },
  samples: { 'collect/team/assign': { via: ['collect/team', '渠道安置'] } },
})
