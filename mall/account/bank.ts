import {
  agreements,
  branches,
  cardTypes,
  defineZone,
  done,
  forMembers,
  refuse,
  storeSignature,
  type Fields,
  type Member,
} from '../core/index.ts'

/** Real-name verification and the signing of the clearing account. */
const routes = forMembers({
  'member.info.get_realname': (_, { is_realname, identity }) => done({ is_realname, ...identity }),

  'member.info.to_realname': ({ zhengmian = '', beimian = '', ...fields }, member, { members, origin }) => {
    const { truename = '', idnationality = '', idcard = '', idaddress = '', email = '' } = fields
    if (!truename || !idcard || !zhengmian || !beimian) return refuse('请完善实名信息')
    if (!Object.keys(fields).some((name) => name.startsWith('metaInfo['))) return refuse('设备信息获取失败，请重试')
    if (members.some((other) => other !== member && other.identity?.idcard === idcard))
      return refuse('该身份证号已认证其他账户')
    member.identity = { truename, idnationality, idcard, idaddress, email, idimg1: zhengmian, idimg2: beimian }
    delete member.face
    return done({ CertifyUrl: `${origin}/app/face` })
  },

  /** What the face-check service tells the mall. */
  'sample.face_checked': ({ face }, member) => {
    member.face = face === 'passed' ? 'passed' : 'failed'
    return done()
  },

  'member.info.verify_realname': (_, member) => {
    if (!member.face) return refuse('人脸核验尚未完成')
    const passed = member.face === 'passed'
    member.is_realname = passed ? 2 : 8
    if (!passed) return refuse('人脸与证件照片不一致，请在光线充足处重试')
    member.realname = member.identity!.truename
    return done()
  },

  'member.info.get_bank_card': (_, { card }) => done(card && { bank: card.bank, bankcard: card.bankcard }),
  'member.info.get_cardtype': () => done({ data: cardTypes }),
  'member.info.get_bankcard_list': ({ name = '' }) =>
    done({ list: name ? branches.filter(({ bankname }) => bankname.includes(name)) : [] }),

  'member.info.add_bank_card': ({ paypassword, truename, ...fields }, member) => {
    const { bank = '', cardbankid = '', bankcard = '', bankmobile = '', cardtype = '' } = fields
    if (paypassword !== member.password) return refuse('登录密码错误')
    if (truename !== member.realname) return refuse('开户姓名与实名信息不一致')
    if (!/^\d{16,19}$/.test(bankcard)) return refuse('银行卡号有误，请核对后重试')
    member.card = { bank, cardbankid, bankcard, bankmobile, cardtype }
    return done()
  },

  /** The bank opens the account at once; a card that ends in 0000 is one that it doesn't know. */
  'member.info.to_sign': (_, member) => {
    const { card, realname, signatures } = member
    if (!card) return refuse('请先保存签约银行卡')
    if (agreements.some(({ id }) => !signatures[id])) return refuse('请先签署全部协议')
    member.unsignable = card.bankcard.endsWith('0000')
    if (!member.unsignable)
      member.account = {
        cardno: `62220236028${String(member.mid).padStart(8, '0')}`,
        receive_account: realname,
        receive_bank: branches[0]!.bankname,
        bank_logo: '',
      }
    return done()
  },
  'member.info.get_member_account': (_, { account, card, unsignable }) => {
    if (unsignable) return refuse('银行卡号与开户姓名不符')
    return account || card ? done(account) : refuse('')
  },
  'member.info.update_sign_bank_info': (_, { account }) => (account ? done() : refuse('您还没有签约银行卡')),

  'member.sign.get_sign_state': (_, { account, signatures }) => {
    const is_sign = agreements.every(({ id }) => signatures[id]?.status === 1)
    return done({ info: { status: account ? 1 : 0, is_sign: is_sign ? 1 : 0 } })
  },
  'member.sign.get_protocol_list': (_, { signatures }) =>
    done({ protocol_list: agreements.map(({ id, name }) => ({ id, name, status: signatures[id]?.status ?? 0 })) }),
  'member.sign.get_protocol_info': ({ protocol_id }, { signatures }) => {
    const found = agreements.find(({ id }) => id === Number(protocol_id))
    if (!found) return refuse('协议不存在')
    return done({
      info: { name: found.name, content: found.content, image_url: signatures[found.id]?.image_url ?? '' },
    })
  },
  'member.sign.add_sign': sign,
  'member.sign.again_sign': sign,
})

function sign({ protocol_id, base64_img }: Fields, { signatures }: Member) {
  const image_url = storeSignature(base64_img)
  if (!image_url) return refuse('签名图片有误，请重新签名')
  signatures[Number(protocol_id)] = { status: 1, image_url }
  return done({ image_url })
}

export default defineZone({ routes })
