/*
 * Handles how a member becomes a supplier and how a supplier changes its details afterwards. Both
 * ways work alike: the record is marked as under review at once, the verdict is worked out from
 * the sent name, and `later` writes it down. An application moves the status from 0 or 2 to 1, and
 * then to 4 when accepted or 2 when rejected. The routes for suppliers also cover the login to the
 * back office.
 */
import {
  checkTradePassword,
  defineZone,
  done,
  forMembers,
  later,
  refuse,
  requires,
  type Fields,
} from '../core/index.ts'
import { APPLICANT, forSuppliers, mobileOf, sampleMembers, SUPPLIER, supplierOf } from './suppliers.ts'

/**
 * Needed for an application and for a later change alike. The application asks for three sets of
 * papers on top.
 */
const required = [
  'merchname',
  'shortname',
  'salecate',
  'realname',
  'mobile',
  'lat',
  'lng',
  'address',
  'desc',
  'company_img',
]
const pictureLists = ['company_img', 'sfz', 'business_license', 'quotation']

/**
 * Picture lists arrive as JSON text and are stored parsed, while other fields stay as text. The
 * text must be valid JSON, since `JSON.parse` throws otherwise.
 */
const profileOf = (fields: Fields) =>
  Object.fromEntries(
    Object.entries(fields).map(([key, value]) => [key, pictureLists.includes(key) ? JSON.parse(value) : value]),
  )

/** The reviewer takes a minute, and rejects only a name that says 测试. */
const objectionTo = ({ merchname }: Fields) => (merchname!.includes('测试') ? '供应商名称须与营业执照一致' : '')

const agreement = [
  ['一、入驻条件', '供应商须为依法设立的经营主体，并如实提供法人身份证、营业执照及所售商品需要的其他资质。'],
  ['二、商品与服务', '供应商对商品的质量、价格和库存负责，按订单约定发货，或在所列门店为会员办理核销。'],
  ['三、结算', '订单完成后，货款结算至供应商已签约的账户。'],
  ['四、信息变更', '基础信息如有变更，须重新提交审核，审核通过后生效。'],
]

/**
 * The preview pages for suppliers open as this member, while the application page also opens as an
 * applicant.
 */
const member = mobileOf(SUPPLIER)

export default defineZone({
  members: sampleMembers,
  routes: {
    'settled.get_content': () =>
      done({ content: agreement.map(([head, text]) => `<h3>${head}</h3><p>${text}</p>`).join('') }),
    ...forMembers({
      settled(_, member) {
        // The reason and the profile come back with the status, so a rejected applicant sees what
        // was wrong together with what was sent.
        const { status, reason, profile } = supplierOf(member)
        return {
          status,
          result: {
            show_supply: member.account ? 1 : 0,
            prompt: '完成银行签约后即可申请入驻',
            message: reason,
            list: profile,
          },
        }
      },
      'settled.post': requires([...required, 'sfz', 'business_license', 'quotation'], (fields, member) => {
        const supplier = supplierOf(member)
        if (!member.account) return refuse('暂无申请权限')
        // Only a status of 0 or 2 may apply, which lets a rejected applicant try again but stops a
        // second application during review or after admission.
        if (![0, 2].includes(supplier.status)) return refuse('请勿重复提交申请')
        // Clears the reason of an earlier rejection. `profileOf` runs before anything is assigned,
        // so if it throws, the record stays as it was.
        Object.assign(supplier, { status: 1, reason: '', profile: profileOf(fields) })
        const reason = objectionTo(fields)
        // A name with 测试 in it leads to status 2 and a reason, any other name to status 4 and an
        // empty one.
        later(() => Object.assign(supplier, { status: reason ? 2 : 4, reason }))
        return done()
      }),
    }),
    ...forSuppliers({
      'settled.base_info': (_, { profile, changeUnderReview, reason }) =>
        done({ user: profile, show_button: changeUnderReview ? 0 : 1, reason }),
      'settled.audit_submit': requires(required, (fields, supplier) => {
        if (supplier.changeUnderReview) return refuse('上次提交的修改正在审核中')
        // Set at once, so that a second change is refused until `later` has run. The old profile
        // stays visible for that time.
        Object.assign(supplier, { changeUnderReview: true, reason: '' })
        const reason = objectionTo(fields)
        // A rejected change keeps the profile as it is. An accepted one replaces it as a whole and
        // isn't merged with it.
        const profile = reason ? supplier.profile : profileOf(fields)
        later(() => Object.assign(supplier, { changeUnderReview: false, reason, profile }))
        return done()
      }),
      'settled.account_info': (_, __, { mobile }) =>
        done({ url: 'https://merchant.lanhe.example/login', account: mobile }),
      'settled.pwd_operate': requires(['type', 'pay_pass'], (fields, supplier, member) => {
        // Comes first because both branches below need it, the one that shows the password and the
        // one that sets it.
        const refusal = checkTradePassword(fields, member, 'pay_pass')
        if (refusal) return refusal
        // Type 1 only reads the password. Any other type goes on to set a new one of at least 6
        // characters.
        if (fields.type === '1') return done({ pwd_show: supplier.password })
        if (!fields.pwd || fields.pwd.length < 6) return refuse('后台登录密码至少6位')
        supplier.password = fields.pwd
        return done()
      }),
    }),
  },
  samples: {
    'supplier/apply': ['', { member: mobileOf(APPLICANT) }],
    'supplier/index': { member },
    'supplier/edit': { member },
    'supplier/admin': { member },
    'supplier/store/index': { member },
    'supplier/store/edit': [{ member }, { member, query: 'id=10' }],
    'supplier/store/data': { member },
    'supplier/staff/index': { member },
    'supplier/staff/edit': [{ member }, { member, query: 'id=1' }],
    'supplier/goods/index': { member },
    'supplier/order/index': { member },
  },
})
