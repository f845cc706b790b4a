import { createHash } from 'node:crypto'
import {
  amount,
  amountOf,
  cents,
  daysAgo,
  defineZone,
  done,
  exchange,
  forMembers,
  forPayers,
  log,
  logOf,
  logRoutes,
  move,
  now,
  page,
  refuse,
  requires,
  sampleBalance,
  sampleLog,
  type History,
  type Member,
  type Session,
} from '../core/index.ts'

// The older wallet, which calls T receipts "digital points".

const [transfers, pledges, payments] = [
  'member.log.wlx_list',
  'member.log.release_list',
  'member.log.release_detail_list',
]

/** What a transfer to another address costs, in hundredths. */
const fee = 50
const releaseDays = 30

const addressOf = (mid: number) => `0x${createHash('sha1').update(`wallet ${mid}`).digest('hex')}`

function logPledge(member: Member, id: number, num: number, age: number) {
  const day_has = Math.min(age, releaseDays)
  const figures = { pledge_credit1: amount(num), amount: amount(num), day_has, day_total: releaseDays }
  log(member, pledges, { id, ...figures, status: age < releaseDays ? 0 : 1, createtime: daysAgo(age) })
  for (let day = 1; day <= day_has; day++)
    log(member, payments, { id, day, amount: amount(Math.floor(num / releaseDays)), createtime: daysAgo(age - day) })
}

const samplePledges: History = {
  of: [pledges, payments],
  create(member) {
    if (member.hasHistory)
      for (const [n, age] of [82, 64, 41, 23, 12, 4].entries()) logPledge(member, n + 1, 3000 * (n + 2), age)
  },
}

const routes = {
  ...logRoutes(pledges, payments),

  ...forMembers({
    [transfers]: ({ type, ...fields }, member) =>
      done(
        page(
          logOf(member, transfers).filter((row) => !Number(type) || row.type === Number(type)),
          fields,
        ),
      ),

    'member.log.get_wlx_msg': (_, member) => done({ credit1: amountOf(member, 'credit1'), fee: amount(fee) }),

    'member.release_credit': requires(['p_credit1'], ({ p_credit1 }, member: Member) => {
      const num = cents(p_credit1)
      if (!(num > 0)) return refuse('数量必须大于0')
      const refusal = exchange(member, { takes: { frozen_credit1: num }, gives: { pled_credit1: num } }, '质押释放')
      if (!refusal) logPledge(member, logOf(member, pledges).length + 1, num, 0)
      return refusal ?? done()
    }),
  }),

  ...forPayers(
    {
      'member.log.send_out_wlx': requires(['address', 'amount'], (fields, member: Member, { members }: Session) => {
        const num = cents(fields.amount)
        const receiver = members.find(({ mid }) => addressOf(mid) === fields.address)
        if (!receiver) return refuse('钱包地址不存在')
        if (receiver === member) return refuse('不能转给自己')
        if (!(num > 0)) return refuse('数量必须大于0')
        const refusal = exchange(member, { takes: { credit1: num + fee } }, '积分转出')
        if (refusal) return refusal
        move(receiver, 'credit1', num, '积分转入')
        log(member, transfers, { type: 1, num: amount(num), createtime: now() })
        log(receiver, transfers, { type: 2, num: amount(num), createtime: now() })
        return done()
      }),
    },
    'password',
  ),
}

export default defineZone({
  routes,
  extend: {
    'member.get_userinfo'(result, _, { member }) {
      Object.assign(result.member, {
        pled_credit1: amountOf(member!, 'pled_credit1'),
        frozen_credit1: amountOf(member!, 'frozen_credit1'),
        is_send_out: member!.account ? 1 : 0,
        wallet_address: addressOf(member!.mid),
      })
    },
  },
  history: [
    samplePledges,
    sampleBalance('pled_credit1', 36_400, '质押释放'),
    sampleLog(transfers, (day, at) => ({ type: day % 3 ? 2 : 1, num: amount(250 * (1 + (day % 8))), createtime: at })),
  ],
  menu: { 我的资产: { 数字积分账户: 'integral/integral' } },
  samples: { 'integral/records/free': 'id=4' },
})
