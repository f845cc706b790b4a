import {
  amount,
  amountOf,
  balanceOf,
  cents,
  defineZone,
  done,
  forMembers,
  ledgerOf,
  move,
  now,
  page,
  refuse,
  walletOf,
  walletsOf,
  worth,
  type Member,
  type Wallet,
} from '../core/index.ts'

/** What there is of an asset, to use and frozen. */
const held = (holder: Member | Wallet, credit: string) => ({
  [credit]: amountOf(holder, credit),
  [`frozen_${credit}`]: amountOf(holder, `frozen_${credit}`),
})

const valued = (member: Member, credit: string) => ({
  ...held(member, credit),
  [`${credit}_price`]: amount(worth(member, credit)),
  [`frozen_${credit}_price`]: amount(worth(member, `frozen_${credit}`)),
})

const walletRow = (wallet: Wallet) => ({
  id: wallet.id,
  walletsn: wallet.walletsn,
  price: amount(wallet.price),
  ...held(wallet, 'e_credit'),
  ...held(wallet, 'l_e_credit'),
  ...held(wallet, 'f_e_credit'),
  ...held(wallet, 'expense_credit'),
  ...held(wallet, 'credit1'),
  ...held(wallet, 'f_expense_credit'),
})

const withdrewToday = (member: Member) =>
  ledgerOf(member, 'credit2').some(
    ({ remark, createtime }) => remark === '出金' && createtime.startsWith(now().slice(0, 10)),
  )

const routes = forMembers({
  'e_shop.expense_credit_detail': (_, member) => done({ detail: valued(member, 'expense_credit') }),

  /** The first withdrawal of a day is the cheap one. */
  'member.check_withdraw': (_, member) => done({ is_first: withdrewToday(member) ? 1 : 0 }),
  'member.get_sys_qs': (_, member) => done({ detail: { balance: amountOf(member, 'credit2') } }),
  'member.withdraw_to_bank': ({ amount = '' }, member) => {
    const num = cents(amount)
    if (!member.card) return refuse('请先绑定银行卡')
    if (!(num > 0)) return refuse('提现金额有误')
    if (withdrewToday(member) && num <= 600) return refuse('提现金额低于最低限额')
    if (num > balanceOf(member, 'credit2')) return refuse('可提现余额不足')
    move(member, 'credit2', -num, '出金')
    return done()
  },

  'member.wallet.get_list': ({ low, high, ...fields }, member) => {
    const found = walletsOf(member).filter(
      ({ price }) => (!low || price >= cents(low)) && (!high || price <= cents(high)),
    )
    return done(page(found.map(walletRow), fields, 5))
  },
  'member.wallet.get_detail': ({ id }, member) => {
    const wallet = walletOf(member, id)
    return wallet ? done({ data: walletRow(wallet) }) : refuse('钱包不存在')
  },
})

export default defineZone({ routes })
