import { sampleAddresses } from './addresses.ts'
import { agreements, branches, sampleIdentity } from './bank.ts'
import { newMember, type Member } from './members.ts'

const bank = { bank: branches[0]!.bankname, cardbankid: branches[0]!.cardbankid }
const signature = `data:image/svg+xml,${encodeURIComponent(
  '<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 140 300"><path fill="none" stroke="#000" stroke-width="5" stroke-linecap="round" d="M38 35q40-10 60-5M70 12q-4 50-34 70M68 40q10 30 34 38M40 130l60-4M70 110v70q-12 4-18-6M42 222q30 0 56-6M68 220q-10 40-32 62M56 250q30-8 40 4t-24 30"/></svg>',
)}`

/** A member who can log in: the mobile is 138 and the id in eight digits, both passwords are 123456. */
export const sampleMember = (mid: number, nickname: string, more: Partial<Member> = {}) =>
  newMember(mid, {
    mobile: `138${String(mid).padStart(8, '0')}`,
    nickname,
    password: '123456',
    paypassword: '123456',
    addresses: sampleAddresses(mid),
    ...more,
  })

/** The fields of a member whose real name is verified. */
export const verified = (realname: string, idcard: string): Partial<Member> => ({
  is_realname: 2,
  realname,
  identity: sampleIdentity(realname, idcard),
})

/** The fields of a member with a signed clearing account; `rejected` is an agreement that must be signed again. */
export const signed = (receive_account: string, cardno: string, rejected?: number): Partial<Member> => ({
  card: { ...bank, bankcard: '6217003320099172640', bankmobile: '13800000003', cardtype: '1' },
  account: { cardno, receive_account, receive_bank: bank.bank, bank_logo: '' },
  signatures: Object.fromEntries(
    agreements.map(({ id }) => [id, { status: id === rejected ? 2 : 1, image_url: signature }]),
  ),
})

/** The people whom every session starts with; zones add their own. */
export const sampleMembers = () => [
  sampleMember(1, '夏小满'),
  sampleMember(2, '陈知秋', verified('陈知秋', '440306198809172134')),
  sampleMember(3, '林晓禾', {
    ...verified('林晓禾', '44010619920304502X'),
    ...signed('林晓禾', '6222023602899998371'),
    hasHistory: true,
  }),
  sampleMember(4, '周明远', {
    ...verified('周明远', '440104197512300037'),
    ...signed('周明远', '6222023602811234567', 2),
    is_transfer_black: 1,
    hasHistory: true,
  }),
  newMember(5, { nickname: '小程序访客' }),
  sampleMember(6, '秦账房', { is_realname: 2, realname: '秦守账' }),
]
