import { amountOf, balanceOf, isInWallets, move, moveIn, walletOf } from './assets.ts'
import { now } from './clock.ts'
import { receiverOf } from './gifts.ts'
import { log, type LogRow } from './logs.ts'
import type { Member } from './members.ts'
import { amount, cents } from './money.ts'
import { done, forMembers, forPayers, refuse, requires, type Fields, type Routes } from './reply.ts'
import type { Session } from './session.ts'

// Makers of the two routes behind a form that moves value: its preview and its post. Quantities are in hundredths.

const assetNames: Record<string, string> = {
  credit2: '余额',
  credit1: 'T仓单',
  e_credit: 'E仓单',
  a_credit: 'A仓单',
  equity_credit: '权益值',
  fuel: '燃料',
  red_point: '红积分',
  credit_xfj: '消费券',
  credit_activate: '激活额度',
  f_point: 'F积分',
  f1_point: 'F1积分',
  f_right: 'F权益',
  exchange_credit: '兑换值',
}

/**
 * Takes assets and gives others, or refuses where the member has too little. With a `walletid`, assets that lie in
 * wallets move in that wallet.
 */
export function exchange(
  member: Member,
  { takes, gives = {} }: Pick<Quote, 'takes' | 'gives'>,
  remark: string,
  walletid?: string,
) {
  const wallet = walletOf(member, walletid)
  if (walletid !== undefined && !wallet) return refuse('钱包不存在')
  const walletFor = (credit: string) => (isInWallets(credit) ? wallet : undefined)

  for (const [credit, num] of Object.entries(takes))
    if (num > balanceOf(walletFor(credit) ?? member, credit))
      return refuse(walletFor(credit) ? '该钱包可用数量不足' : `可用${assetNames[credit] ?? '数量'}不足`)

  function book(credit: string, num: number) {
    const holder = walletFor(credit)
    if (num && holder) moveIn(member, holder, credit, num, remark)
    else if (num) move(member, credit, num, remark)
  }
  for (const [credit, num] of Object.entries(takes)) book(credit, -num)
  for (const [credit, num] of Object.entries(gives)) book(credit, num)
}

interface MoveRoutes {
  preview: string
  submit: string
  /** The field of the quantity, `num` unless given. */
  quantity?: string
  /** The field of the trade password, `pay_pwd` unless given. */
  password?: 'pay_pwd' | 'pay_pass' | 'password'
  /** The route that lists these moves. Serve it with `logRoutes`. */
  records?: string
}

interface Quote {
  /** The whole reply of the preview. */
  reply: object
  /** Quantities by their asset codes. */
  takes: Record<string, number>
  gives?: Record<string, number>
  /** The row for the records. */
  row?: LogRow
}

interface Conversion extends MoveRoutes {
  /** What the ledgers say. */
  remark: string
  /** What the post must carry beside the quantity, such as `walletid`. */
  required?: string[]
  /** What a quantity takes and gives, or why it is refused. The form's first load asks with the quantity 0. */
  quote(num: number, member: Member, fields: Fields): Quote | string
}

/** A purchase, exchange, transfer or unlock. The preview and the post share one quote, so they always agree. */
export function conversionRoutes({ quantity = 'num', required = [], quote, ...routes }: Conversion): Routes {
  const quantityOf = (fields: Fields) => cents(fields[quantity] ?? '') || 0
  return {
    ...forMembers({
      [routes.preview](fields, member) {
        const quoted = quote(quantityOf(fields), member, fields)
        return typeof quoted === 'string' ? refuse(quoted) : done(quoted.reply)
      },
    }),
    ...forPayers(
      {
        [routes.submit]: requires([quantity, ...required], (fields, member: Member) => {
          const quoted = quantityOf(fields) > 0 ? quote(quantityOf(fields), member, fields) : '数量必须大于0'
          if (typeof quoted === 'string') return refuse(quoted)
          const refusal = exchange(member, quoted, routes.remark, fields.walletid)
          if (!refusal && routes.records && quoted.row) log(member, routes.records, quoted.row)
          return refusal ?? done()
        }),
      },
      routes.password,
    ),
  }
}

type Side = Pick<Member, 'mid' | 'mobile'>

/** What a row of a gift request's records says about the two sides, as `reader` sees it. */
export const giftRequestRow = (reader: Side, giver: Side, receiver: Side, at = now()) => ({
  transfer_type: reader === giver ? 1 : 2,
  is_dec_user: reader === giver,
  mobile: giver.mobile,
  gain_mobile: receiver.mobile,
  create_time: at,
})

interface Gift extends MoveRoutes {
  credit: string
  /** The field of the receiver's mobile number, `mobile` unless given. */
  mobile?: string
  /** The fee as a share of the gift, and the asset that pays it if not the one given. */
  feeRate?: number
  feeCredit?: string
  /** The whole reply of the preview. `total` is what leaves the giver of the asset. */
  reply(figures: { balance: string; fee: string; total: string }, member: Member): object
  /** How the records name the two sides; `giftRequestRow` unless given. Rows also have `num`, `fee_num` and `real_num`. */
  sides?: (reader: Side, giver: Side, receiver: Side) => LogRow
}

/** A gift by mobile number, of an asset without wallets. */
export function giftRoutes({
  credit,
  quantity = 'num',
  mobile = 'mobile',
  feeRate = 0,
  feeCredit = credit,
  ...gift
}: Gift): Routes {
  function costsOf(fields: Fields) {
    const num = cents(fields[quantity] ?? '') || 0
    const fee = Math.round(num * feeRate)
    return { num, fee, total: feeCredit === credit ? num + fee : num }
  }
  return {
    ...forMembers({
      [gift.preview](fields, member) {
        const { fee, total } = costsOf(fields)
        return done(gift.reply({ balance: amountOf(member, credit), fee: amount(fee), total: amount(total) }, member))
      },
    }),
    ...forPayers(
      {
        [gift.submit]: requires([quantity, mobile], (fields, giver: Member, session: Session) => {
          const receiver = receiverOf(session, giver, fields[mobile])
          if (typeof receiver === 'string') return refuse(receiver)
          const { num, fee, total } = costsOf(fields)
          if (num <= 0) return refuse('数量必须大于0')
          const refusal = exchange(giver, { takes: { [feeCredit]: fee, [credit]: total } }, `转赠给${receiver.mobile}`)
          if (refusal) return refusal
          move(receiver, credit, num, `${giver.mobile}转赠`)
          const { records, sides = giftRequestRow } = gift
          const row = { num: amount(num), fee_num: amount(fee), real_num: amount(total) }
          if (records)
            for (const side of [giver, receiver]) log(side, records, { ...row, ...sides(side, giver, receiver) })
          return done()
        }),
      },
      gift.password,
    ),
  }
}
