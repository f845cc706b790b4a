import { Hono } from 'hono'
import {
  amountOf,
  banner,
  defineZone,
  done,
  forMembers,
  newMember,
  redeem,
  refuse,
  sendCode,
  type Member,
  type Routes,
  type Session,
} from '../core/index.ts'
import { orderCounts, piecesIn, shopperOf } from '../core/shop/index.ts'

const withMobile = ({ members }: Session, mobile?: string) => members.find((one) => mobile && one.mobile === mobile)

const routes: Routes = {
  'account.get_userinfo': (_, { member }) => {
    if (!member) return refuse('请先登录', 2)
    return { status: member.mobile ? 0 : 1, result: { mid: member.mid, cart: piecesIn(shopperOf(member).cart) } }
  },

  'account.verifycode': ({ mobile = '', temp = '' }, session) => {
    const known = !!withMobile(session, mobile)
    if (temp === 'sms_reg' && known) return refuse('该手机号已注册，请直接登录')
    if ((temp === 'sms_login' || temp === 'sms_forget') && !known) return refuse('该手机号尚未注册')
    sendCode(session, mobile, temp)
    return done()
  },

  'account.login': ({ type, mobile = '', pwd, verifycode }, session) => {
    const member = withMobile(session, mobile)
    if (!member) return refuse('该手机号尚未注册')
    if (type === '1' && !redeem(session, mobile, 'sms_login', verifycode)) return refuse('短信验证码错误或已失效')
    if (type !== '1' && pwd !== member.password) return refuse('手机号或密码错误')
    session.member = member
    return done()
  },

  'account.getcode': ({ mid }, { members }) => {
    const inviter = members.find((one) => String(one.mid) === mid)
    return inviter ? done({ message: inviter.yqm }) : refuse('邀请人不存在')
  },

  'account.register': ({ mobile = '', pwd, verifycode, yqm }, session) => {
    if (withMobile(session, mobile)) return refuse('该手机号已注册，请直接登录')
    if (!session.members.some((one) => one.yqm === yqm)) return refuse('邀请码不存在')
    if (!redeem(session, mobile, 'sms_reg', verifycode)) return refuse('短信验证码错误或已失效')
    session.members.push(newMember(Math.max(...session.members.map(({ mid }) => mid)) + 1, { mobile, password: pwd }))
    return done()
  },

  'account.forget': ({ mobile = '', verifycode, pwd = '' }, session) => {
    if (!redeem(session, mobile, 'sms_forget', verifycode)) return refuse('短信验证码错误或已失效')
    withMobile(session, mobile)!.password = pwd
    return done()
  },

  'account.logout': (_, session) => {
    delete session.member
    return done()
  },

  ...forMembers({
    'member.changepwd.post': ({ verifycode, pwd = '', type }, member, session) => {
      if (!redeem(session, member.mobile, 'sms_changepwd', verifycode)) return refuse('短信验证码错误或已失效')
      if (type === 'pay_pwd') member.paypassword = pwd
      else {
        member.password = pwd
        delete session.member
      }
      return done()
    },
    'member.changepwd.trade': ({ verifycode, pwd = '' }, member, session) => {
      if (!redeem(session, member.mobile, 'sms_changepwd', verifycode)) return refuse('短信验证码错误或已失效')
      member.paypassword = pwd
      return done()
    },

    'member.bind.isneed': ({ mobile }, _, session) => (withMobile(session, mobile) ? refuse('该手机号已注册') : done()),
    'member.bind.new_mergebind': ({ mobile = '', verifycode, pwd, yqm, confirm }, member, session) => {
      const owner = withMobile(session, mobile)
      if (owner && confirm !== '1') return refuse('该手机号已有账户', -1)
      if (!owner && !session.members.some((one) => one.yqm === yqm)) return refuse('邀请码不存在')
      if (!redeem(session, mobile, 'sms_bind', verifycode)) return refuse('短信验证码错误或已失效')
      if (owner) session.member = owner
      else Object.assign(member, { mobile, password: pwd })
      return done()
    },

    'member.info.get_member_credit': (_, member) => done({ message: amountOf(member, 'credit2') }),
    'member.get_wallet_log': (_, member) => done({ message: amountOf(member, 'credit1') }),
    'member.get_userinfo': (_, member) =>
      done({
        member: profile(member),
        statics: orderCounts(member),
        show_supply: member.account ? 1 : 0,
        can_log_off: 1,
        frozen_day: 30,
      }),
    'member.get_vdk_url': (_, { mid }, { origin }) => done({ vdk_url: `${origin}/app/triangle/bind?mid=${mid}` }),
    'member.share': () =>
      done({
        share_imgs: (['spring', 'member', 'tea'] as const).map((name) => banner(name, 'tall')),
        e_team: [
          { name: '惠州东江渠道', user_id: 21, team_index: 1 },
          { name: '佛山千灯湖渠道', user_id: 34, team_index: 2 },
        ],
      }),
  }),
}

const profile = (member: Member) => ({
  avatar: member.avatar,
  nickname: member.nickname,
  mobile: member.mobile,
  realname: member.realname,
  bank_name: member.card?.bank,
  cardbankid: member.card?.cardbankid,
  bank_card: member.card?.bankcard,
  bank_mobile: member.card?.bankmobile,
  cardtype: member.card?.cardtype,
  yqm: member.yqm,
  is_share: member.account ? 1 : 0,
  is_pay_pwd: member.paypassword ? 1 : 0,
  is_transfer_black: member.is_transfer_black,
  credit1: amountOf(member, 'credit1'),
  credit2: amountOf(member, 'credit2'),
  frozen_credit2: amountOf(member, 'frozen_credit2'),
  balance: amountOf(member, 'credit2'),
})

/** The chat app's login is a redirect: it logs in the member who has no mobile yet, and leads back to the client. */
const pages = new Hono<{ Variables: { session: Session } }>().get('/app/index.php', async (c, next) => {
  const { r, i: _i, c: _c, m: _m, do: _do, back_url = 'pages/tabbar/index', ...query } = c.req.query()
  if (r !== 'account.wx_login') return next()
  c.var.session.member ??= c.var.session.members.find(({ mobile }) => !mobile)
  const screen = [back_url, String(new URLSearchParams(query))].filter(Boolean).join('&')
  return c.redirect(`/app/index.php?i=1&c=entry&m=wn_shop&do=mobile#/${screen}`)
})

export default defineZone({ routes, pages })
