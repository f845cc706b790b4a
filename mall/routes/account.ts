/*
 * Signs members in and out, registers them, and sets passwords and mobile numbers. Being signed in
 * means that `visit.member` is set: login sets it, logout and a new login password delete it, and
 * binding to a number already owned moves it to the owner. Codes sent by 'account.verifycode' are
 * redeemed by the other routes under the same number and `temp` name, so a name must match on both
 * sides.
 */
import { piecesIn } from '../cart.ts'
import { amountOf, newMember, type Member } from '../member.ts'
import { orderCounts } from '../orders.ts'
import { banner } from '../pictures.ts'
import { done, forMembers, refuse, type Routes } from '../reply.ts'
import { redeem, sendCode } from '../sms.ts'
import type { Visit } from '../visit.ts'

/**
 * An empty number finds nobody, even if a member has an empty `mobile` too.
 */
const withMobile = ({ members }: Visit, mobile?: string) => members.find((one) => mobile && one.mobile === mobile)

export const account: Routes = {
  'account.get_userinfo': (_, { member }) => {
    // The 2 tells a visitor who isn't signed in from a member without a mobile number, whose
    // status is 1.
    if (!member) return refuse('请先登录', 2)
    return { status: member.mobile ? 0 : 1, result: { mid: member.mid, cart: piecesIn(member.cart) } }
  },

  'account.verifycode': ({ mobile = '', temp = '' }, visit) => {
    const known = !!withMobile(visit, mobile)
    // Registering needs a free number, login and reset a known one. For other values of `temp` the
    // code is sent either way.
    if (temp === 'sms_reg' && known) return refuse('该手机号已注册，请直接登录')
    if ((temp === 'sms_login' || temp === 'sms_forget') && !known) return refuse('该手机号尚未注册')
    sendCode(visit, mobile, temp)
    return done()
  },

  'account.login': ({ type, mobile = '', pwd, verifycode }, visit) => {
    const member = withMobile(visit, mobile)
    if (!member) return refuse('该手机号尚未注册')
    // `type` '1' logs in by code, anything else by password. Both checks return before
    // `visit.member` is touched, so a failed login leaves the visit as it was.
    if (type === '1' && !redeem(visit, mobile, 'sms_login', verifycode)) return refuse('短信验证码错误或已失效')
    if (type !== '1' && pwd !== member.password) return refuse('手机号或密码错误')
    visit.member = member
    return done()
  },

  'account.getcode': ({ mid }, { members }) => {
    // `mid` arrives as text, hence the `String`.
    const inviter = members.find((one) => String(one.mid) === mid)
    return inviter ? done({ message: inviter.yqm }) : refuse('邀请人不存在')
  },

  'account.register': ({ mobile = '', pwd, verifycode, yqm }, visit) => {
    if (withMobile(visit, mobile)) return refuse('该手机号已注册，请直接登录')
    // Both checks stand before `redeem`, so a request refused for its number or `yqm` leaves the
    // code untouched.
    if (!visit.members.some((one) => one.yqm === yqm)) return refuse('邀请码不存在')
    if (!redeem(visit, mobile, 'sms_reg', verifycode)) return refuse('短信验证码错误或已失效')
    // Counted from the list: after three members the next gets 4. Nothing here takes members out
    // of the list, which keeps these numbers from repeating. The new member isn't signed in yet.
    visit.members.push(newMember(visit.members.length + 1, { mobile, password: pwd }))
    return done()
  },

  'account.forget': ({ mobile = '', verifycode, pwd = '' }, visit) => {
    if (!redeem(visit, mobile, 'sms_forget', verifycode)) return refuse('短信验证码错误或已失效')
    // The `!` rests on 'account.verifycode', which sends an 'sms_forget' code only for a number
    // that has an account.
    withMobile(visit, mobile)!.password = pwd
    return done()
  },

  'account.logout': (_, visit) => {
    // Ends the visit's login; the member stays in `visit.members`.
    delete visit.member
    return done()
  },

  ...forMembers({
    'member.changepwd.post': ({ verifycode, pwd = '', type }, member, visit) => {
      // The code is checked against the member's own number, not one from the request.
      if (!redeem(visit, member.mobile, 'sms_changepwd', verifycode)) return refuse('短信验证码错误或已失效')
      if (type === 'pay_pwd') member.paypassword = pwd
      else {
        member.password = pwd
        // After a new login password the member has to log in again; a new payment password leaves
        // the login alone.
        delete visit.member
      }
      return done()
    },
    'member.changepwd.trade': ({ verifycode, pwd = '' }, member, visit) => {
      if (!redeem(visit, member.mobile, 'sms_changepwd', verifycode)) return refuse('短信验证码错误或已失效')
      // Unlike 'member.changepwd.post', it sets the payment password whatever `type` says.
      member.paypassword = pwd
      return done()
    },

    'member.bind.isneed': ({ mobile }, _, visit) => (withMobile(visit, mobile) ? refuse('该手机号已注册') : done()),
    'member.bind.new_mergebind': ({ mobile = '', verifycode, pwd, yqm, confirm }, member, visit) => {
      const owner = withMobile(visit, mobile)
      // The -1 sets this refusal apart from the others: the same request with `confirm` '1' goes
      // through.
      if (owner && confirm !== '1') return refuse('该手机号已有账户', -1)
      // A `yqm` is needed just for a number that nobody has yet.
      if (!owner && !visit.members.some((one) => one.yqm === yqm)) return refuse('邀请码不存在')
      if (!redeem(visit, mobile, 'sms_bind', verifycode)) return refuse('短信验证码错误或已失效')
      // With an owner the visit goes on as that member, and the typed password isn't used.
      // Otherwise the present member takes on the number and password.
      if (owner) visit.member = owner
      else Object.assign(member, { mobile, password: pwd })
      return done()
    },

    'member.info.get_member_credit': (_, member) => done({ message: amountOf(member, 'credit2') }),
    'member.get_wallet_log': (_, member) => done({ message: amountOf(member, 'credit1') }),
    'member.get_userinfo': (_, member) =>
      done({
        member: profile(member),
        statics: orderCounts(member),
        work_order_count: member.account ? 1 : 0,
        saler: member.account ? 1 : 0,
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

/**
 * Without a card the bank fields are undefined and drop out of the JSON. Of the payment password
 * it tells just whether there is one. `balance` repeats `credit2`.
 */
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
