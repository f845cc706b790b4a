import { defineZone, done, forMembers, redeem, refuse, requires } from '../core/index.ts'

const routes = forMembers({
  'member.info.submit': requires(['memberdata'], (fields, member) => {
    member.avatar = fields['memberdata[avatar]'] ?? ''
    member.nickname = fields['memberdata[nickname]'] ?? ''
    return done()
  }),

  'member.bind': requires(['mobile', 'verifycode', 'login_pwd', 'pay_pwd'], (fields, member, session) => {
    const { mobile, verifycode, login_pwd, pay_pwd } = fields
    if (login_pwd !== member.password) return refuse('登录密码错误')
    if (pay_pwd !== member.paypassword) return refuse('交易密码错误，请重新输入')
    if (session.members.some((other) => other.mobile === mobile)) return refuse('该手机号已绑定其他账户')
    if (!redeem(session, mobile, 'sms_bind', verifycode)) return refuse('短信验证码错误或已失效')
    member.mobile = mobile
    return done()
  }),

  'account.logoff': requires(['mobile', 'pwd'], ({ mobile, verifycode, pwd }, member, session) => {
    if (mobile !== member.mobile || pwd !== member.password) return refuse('手机号或密码错误')
    if (!redeem(session, mobile, 'sms_login', verifycode)) return refuse('短信验证码错误或已失效')
    session.members = session.members.filter((other) => other !== member)
    delete session.member
    return done()
  }),
})

const tel = 'tel=13800000003'

export default defineZone({
  routes,
  menu: {
    账户: {
      我的足迹: 'mine/footprint',
      下载APP: 'mine/app',
      安卓下载页: 'mine/bidapp',
      我的提货券: 'empty/empty',
      营业执照: 'store/license',
    },
  },
  samples: { 'mine/mobile': tel, 'destory/destory': tel, 'destory/detail': tel },
})
