import { picture } from './pictures/pictures.ts'

/** What a member has submitted to be verified. */
export interface Identity {
  truename: string
  idnationality: string
  idcard: string
  idaddress: string
  email: string
  idimg1: string
  idimg2: string
}

export const sampleIdentity = (truename: string, idcard: string): Identity => ({
  truename,
  idnationality: '中国',
  idcard,
  idaddress: '广东省广州市天河区体育西路191号中石化大厦B塔1206',
  email: 'member@lanhe.example',
  idimg1: picture('identification-card', 'wide'),
  idimg2: picture('identification-card', 'wide', 2),
})

/** The bank card that a member has saved to sign. */
export interface BankCard {
  bank: string
  cardbankid: string
  bankcard: string
  bankmobile: string
  cardtype: string
}

export const cardTypes = [
  { type: 1, name: '借记卡' },
  { type: 2, name: '存折' },
]

/** Branches with their interbank numbers. */
export const branches = [
  ['中国工商银行股份有限公司广州天河支行', '102581000144'],
  ['中国工商银行股份有限公司广州体育西路支行', '102581000209'],
  ['中国工商银行股份有限公司深圳福田支行', '102584000218'],
  ['中国建设银行股份有限公司广州珠江新城支行', '105581007039'],
  ['中国建设银行股份有限公司福州鼓楼支行', '105391000025'],
  ['中国农业银行股份有限公司广州东山支行', '103581002061'],
  ['中国银行股份有限公司广州天河支行', '104581004019'],
  ['招商银行股份有限公司广州天河支行', '308581002038'],
  ['招商银行股份有限公司深圳科技园支行', '308584001233'],
].map(([bankname = '', cardbankid = '']) => ({ bankname, cardbankid }))

/** What has to be signed by hand before the bank opens the account. */
export const agreements = [
  {
    id: 1,
    name: '资金清算账户服务协议',
    parts: [
      ['账户的用途', '清算账户用于您在澜禾集市的充值、支付与提现，仅限本人使用。'],
      ['资金的保管', '您的资金由签约银行保管，平台不得挪作他用。'],
      ['入金', '入金须从签约银行卡转出，其他账户转入的款项将原路退回。'],
      ['变更与解约', '更换银行卡或解除签约前，请先结清在途的交易与提现。'],
    ],
  },
  {
    id: 2,
    name: '电子签名授权书',
    parts: [
      ['授权的范围', '您授权平台将您的手写签名用于本次签约所列的协议。'],
      ['签名的效力', '经您确认的电子签名与纸质签名具有同等法律效力。'],
      ['签名的保存', '签名以图片形式加密保存，仅供签约银行核验。'],
    ],
  },
  {
    id: 3,
    name: '个人信息查询授权书',
    parts: [
      ['查询的内容', '您授权签约银行核验您的姓名、身份证号、银行卡号与预留手机号。'],
      ['授权的期限', '本授权自签署之日起生效，至您解除签约之日终止。'],
    ],
  },
].map(({ parts, ...agreement }) => ({
  ...agreement,
  content: parts.map(([name, text], n) => `<h3>${n + 1}. ${name}</h3><p>${text}</p>`).join(''),
}))

/** A member's signature under an agreement. 1: accepted; 2: rejected, to be signed again. */
export interface Signature {
  status: 1 | 2
  image_url: string
}
