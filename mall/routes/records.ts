/*
 * Answers for the histories of members: ledgers of their assets and wallets, and logs kept by
 * route name. Rows are narrowed by `search`, or by `ledger` where the direction counts too, then
 * cut by `page` and, for some routes, renamed. Where sums are told, they are taken before paging,
 * so they cover more than the page shown.
 */
import { amountOf, type Entry, type LogRow } from '../member.ts'
import { amount, cents } from '../money.ts'
import { done, forMembers, page, type Fields } from '../reply.ts'

/**
 * Adds in whole cents, so that no fractions pile up; no rows give the amount of 0.
 */
const sum = (rows: LogRow[], field: string) => amount(rows.reduce((all, row) => all + cents(`${row[field]}`), 0))

/** The rows that a request asks for: of its days, and alike in every field that both have. */
function search<Row extends LogRow>(rows: Row[] = [], fields: Fields) {
  // Days come under several names; they are taken out here so that `wanted` holds just what is
  // compared field by field.
  const { start_time, starttime, startdate, end_time, enddate, endtime, ...wanted } = fields
  const from = start_time || starttime || startdate || ''
  // '9' sorts after any date that begins with a lower digit, so without an end nothing is cut off;
  // '' does the same for the start.
  const to = end_time || endtime || enddate || '9'
  return rows.filter((row) => {
    // The first ten characters are the day, and days written year first compare rightly as text.
    // Cutting off the time makes the last day count in full. A row without a date becomes
    // 'undefined', sorts after '9' and is left out.
    const day = `${row.create_time ?? row.createtime ?? row.send_time ?? row.date}`.slice(0, 10)
    return day >= from && day <= to && Object.keys(wanted).every((name) => isWanted(name, wanted[name]!, row[name]))
  })
}

/**
 * A field that the row lacks, such as `page`, or that the request leaves empty doesn't narrow the
 * search. '0' means all for `user_type` and `transfer_type`.
 */
const isWanted = (name: string, wanted: string, value: unknown) =>
  value === undefined || !wanted || `${value}` === wanted || (/^(user|transfer)_type$/.test(name) && wanted === '0')

/**
 * `type` is a sign: 1 keeps what came in, -1 what went out, 0 or none both. An entry of -5.00
 * passes for -1 because the product is 5. It is kept from `search`, which would compare it with a
 * `type` of the row.
 */
const ledger = (entries: Entry[] | undefined, { type, ...fields }: Fields) =>
  search(entries, fields).filter(({ num }) => !Number(type) || Number(num) * Number(type) > 0)

/** Movements of the balance that have a kind of their own; any other is a transfer. */
const balanceKinds: Record<string, number> = {
  入金: 4,
  出金: 6,
  挂单冻结: 7,
  手续费支出: 10,
  摘挂退回: 12,
  修正金额: 16,
}

/** Lists whose rows are told as they were written. */
const plain = [
  'a_credit.buy_log',
  'a_credit.change_log',
  'a_credit.transfer_log',
  'auction.fuel.fuel_transfer_list',
  'auction.fuel.to_fuel_list',
  'e_shop.expense_to_e_list',
  'gather.fuel.fuel_free_log_list',
  'member.bestow_log',
  'member.e_credit_to_credit1_list',
  'member.fuel.credit1_to_fuel_log',
]

export const records = forMembers({
  ...Object.fromEntries(
    plain.map((route) => [route, (fields, { logs }) => done(page(search(logs[route], fields), fields))]),
  ),

  'auction.log.get_credit_log': (fields, member) =>
    done({
      balance_value: amountOf(member, fields.credit_type!),
      ...page(ledger(member.ledgers[fields.credit_type!], fields), fields),
    }),

  'a_credit.a_credits_log': ({ type, status, ...fields }, member) => {
    // Here `type` names the ledger and `status` is the sign that `ledger` expects as `type`.
    const rows = ledger(member.ledgers[type!], { ...fields, type: status! })
    const { total, list } = page(rows, fields)
    return done({
      balance_value: amountOf(member, type!),
      total,
      list: list.map(({ createtime, ...row }) => ({ ...row, create_time: createtime })),
    })
  },

  'member.wallet.get_record': ({ id, credittype, type, ...fields }, { wallets }) => {
    // `type` '1' asks for the frozen part: 'credit1' becomes 'frozen_credit1'. An unknown wallet
    // gives an empty list, not a refusal.
    const credit = (type === '1' ? 'frozen_' : '') + credittype
    const wallet = wallets.find((one) => one.id === Number(id))
    return done(page(search(wallet?.ledgers[credit], fields), fields))
  },

  'member.log.get_list': ({ type, ...fields }, { ledgers }) => {
    const { total, list } = page(search(ledgers[type!], fields), fields)
    return done({ total, list: list.map(({ remark, createtime, num }) => ({ title: remark, createtime, money: num })) })
  },

  'member.log.get_qs_credit_list': (fields, { ledgers }) => {
    // The sign is taken off `money`, and `type` tells the direction instead: a remark without a
    // kind of its own gets 3 when going out and 2 when coming in.
    const { total, list } = page(search(ledgers.credit2, fields), fields)
    return done({
      total,
      list: list.map(({ remark, createtime, num }) => ({
        remark,
        dates: createtime,
        money: num.replace('-', ''),
        type: balanceKinds[remark] ?? (num.startsWith('-') ? 3 : 2),
      })),
    })
  },

  'member.log.get_qs_chu_list': ({ tradetype, ...fields }, { ledgers }) => {
    // The remark becomes a wanted field, so `search` keeps entries with exactly that text. The
    // total loses its minus, as its name already tells the direction: -30.00 and -20.00 make
    // 50.00.
    const rows = search(ledgers.credit2, { ...fields, remark: tradetype === '1' ? '入金' : '出金' })
    return done({
      [tradetype === '1' ? 'total_rujin' : 'total_chujin']: sum(rows, 'num').replace('-', ''),
      ...page(
        rows.map(({ remark, createtime, num }) => ({ remark, createtime, amount: num })),
        fields,
      ),
    })
  },

  'member.send_hxq_stock_log': (fields, { logs }) => {
    const all = logs['member.send_hxq_stock_log'] ?? []
    // Both totals run over the whole log, whatever days are asked for; just the list follows the
    // request.
    const total = (type: string) => sum(search(all, { type }), 'num').replace('-', '')
    return done({ inc_num: total('1'), dec_num: total('2'), ...page(search(all, fields), fields) })
  },

  'auction.release.release_log_list': (fields, { logs }) => {
    const orders = search(logs['auction.release.release_log_list'], fields)
    return done({ ...totals(orders), ...page(orders, fields) })
  },

  'auction.release.release_detail_list': (fields, { logs }) => {
    // The totals come from the order that the details belong to, not from the detail rows.
    const orders = search(logs['auction.release.release_log_list'], { id: fields.release_log_id! })
    return done({ ...totals(orders), ...page(search(logs['auction.release.release_detail_list'], fields), fields) })
  },
})

const totals = (orders: LogRow[]) => ({
  amount_has: sum(orders, 'amount_has'),
  amount_left: sum(orders, 'amount_left'),
})
