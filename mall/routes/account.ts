import { piecesIn } from '../cart.ts'
import { amountOf, type Member } from '../member.ts'
import { done, forMembers, refuse, type Routes } from '../reply.ts'

export const account: Routes = {
  'account.get_userinfo': (_, { member }) => {
    if (!member) return refuse('请先登录', 2)
    return { status: member.mobile ? 0 : 1, result: { mid: member.mid, cart: piecesIn(member.cart) } }
  },

  'account.login': ({ type, mobile, pwd, verifycode }, visit) => {
    const member = visit.members.find((one) => one.mobile === mobile)
    if (!member) return refuse('该手机号尚未注册')
    const proven = type === '1' ? verifycode === visit.codes.get(mobile!) : pwd === member.password
    if (!proven) return refuse(type === '1' ? '短信验证码错误' : '手机号或密码错误')
    visit.member = member
    return done()
  },

  'account.logout': (_, visit) => {
    delete visit.member
    return done()
  },

  ...forMembers({
    'member.info.get_realname': (_, { is_realname, realname }) => done({ is_realname, realname }),
    'member.info.get_member_account': (_, { account }) => done(account),
    'member.get_userinfo': (_, member) => done({ member: profile(member), statics: {} }),
  }),
}

const profile = (member: Member) => ({
  avatar: member.avatar,
  nickname: member.nickname,
  mobile: member.mobile,
  realname: member.realname,
  is_transfer_black: member.is_transfer_black,
  credit1: amountOf(member, 'credit1'),
  credit2: amountOf(member, 'credit2'),
})
