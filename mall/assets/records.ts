/*
 * Answers the record pages of the assets from two sources: the ledgers of a member or wallet, and
 * the logs stored under route names. Handlers filter the whole set first and cut out the page
 * last, so totals cover all matching rows and not just those on the page. Much of the rest is
 * renaming, as the pages expect different field names for the same entry. Logs that need no totals
 * or renaming go through the shared log routes at the end.
 */
import {
  amountOf,
  amountsOf,
  defineZone,
  done,
  forMembers,
  ledgerOf,
  logOf,
  logRoutes,
  page,
  requires,
  search,
  sumOf,
  walletOf,
  type Entry,
  type Fields,
  type LogRow,
  type Member,
} from '../core/index.ts'

/**
 * The sign of `type` picks the direction: '-1' keeps -400.00, since the product is positive, and
 * '1' drops it. A zero or absent type keeps everything, while any other also hides movements of 0.
 * It is split off so that the search does not match it against the entries.
 */
const ledger = (entries: Entry[], { type, ...fields }: Fields) =>
  search(entries, fields).filter(({ num }) => !Number(type) || Number(num) * Number(type) > 0)

/** The ledgers that take the asset in `type` and the direction in `status`. */
const zoneLedger = requires(['type'], ({ type, status = '', ...fields }, member: Member) => {
  // Here `type` has already named the asset, so the direction from `status` is put in its place
  // for the filter.
  const { total, list } = page(ledger(ledgerOf(member, type), { ...fields, type: status }), fields)
  return done({
    balance_value: amountOf(member, type),
    total,
    list: list.map(({ createtime, ...row }) => ({ ...row, create_time: createtime })),
  })
})

/** Movements of the balance that have a kind of their own; any other is a transfer. */
const balanceKinds: Record<string, number> = {
  入金: 4,
  出金: 6,
  挂单冻结: 7,
  手续费支出: 10,
  摘挂退回: 12,
  修正金额: 16,
}

const routes = forMembers({
  'auction.log.get_credit_log': requires(['credit_type'], (fields, member) =>
    done({
      balance_value: amountOf(member, fields.credit_type),
      ...amountsOf(member, [`frozen_${fields.credit_type}`]),
      ...page(ledger(ledgerOf(member, fields.credit_type), fields), fields),
    }),
  ),
  'a_credit.a_credits_log': zoneLedger,
  'f_shop.f_credits_log': zoneLedger,

  'member.wallet.get_record': ({ id, credittype, type, ...fields }, member) => {
    // Type '1' switches to the frozen counterpart of the asset, whose name has the prefix.
    const credit = (type === '1' ? 'frozen_' : '') + credittype
    const wallet = walletOf(member, id)
    // An id that matches no wallet gives an empty page instead of an error.
    return done(page(search(wallet ? ledgerOf(wallet, credit) : [], fields), fields))
  },

  'member.log.get_list': ({ type, ...fields }, member) => {
    const { total, list } = page(search(ledgerOf(member, type!), fields), fields)
    return done({ total, list: list.map(({ remark, createtime, num }) => ({ title: remark, createtime, money: num })) })
  },

  'member.log.get_qs_credit_list': (fields, member) => {
    // The page shows amounts without a sign, so the kind has to tell the direction. A remark in
    // the table above decides first: 出金 gives 6. Failing that, the sign does: 订单退款 at 59.90 gives
    // 2, and a purchase at -129.00 gives 3.
    const { total, list } = page(search(ledgerOf(member, 'credit2'), fields), fields)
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

  'member.log.get_qs_chu_list': ({ tradetype, ...fields }, member) => {
    // The tab sets the remark last, so it overrides one sent by the client. Anything but '1' lists
    // withdrawals.
    const rows = search(ledgerOf(member, 'credit2'), { ...fields, remark: tradetype === '1' ? '入金' : '出金' })
    return done({
      [tradetype === '1' ? 'total_rujin' : 'total_chujin']: sumOf(rows, 'num').replace('-', ''),
      ...page(
        rows.map(({ remark, createtime, num }) => ({ remark, createtime, amount: num })),
        fields,
      ),
    })
  },

  'member.send_hxq_stock_log': (fields, member) => {
    // The two totals are taken from this set, narrowed by asset alone, so the client's other
    // filters change the list but not the sums.
    const all = search(logOf(member, 'member.send_hxq_stock_log'), { credit_type: fields.credit_type ?? 'credit1' })
    const total = (type: string) => sumOf(search(all, { type }), 'num').replace('-', '')
    return done({ inc_num: total('1'), dec_num: total('2'), ...page(search(all, fields), fields) })
  },

  'auction.release.release_log_list': (fields, member) => {
    const orders = search(logOf(member, 'auction.release.release_log_list'), fields)
    return done({ ...totals(orders), ...page(orders, fields) })
  },

  'auction.release.release_detail_list': (fields, member) => {
    // The totals describe the release order itself, while the list below holds its single releases
    // from another log.
    const orders = search(logOf(member, 'auction.release.release_log_list'), { id: fields.release_log_id! })
    return done({
      ...totals(orders),
      ...page(search(logOf(member, 'auction.release.release_detail_list'), fields), fields),
    })
  },
})

/**
 * Defined after the handlers that use it, which works because they run only on a request, when the
 * module has finished loading.
 */
const totals = (orders: LogRow[]) => ({
  amount_has: sumOf(orders, 'amount_has'),
  amount_left: sumOf(orders, 'amount_left'),
  amount_change: sumOf(orders, 'amount_change'),
  amount_bestow: sumOf(orders, 'amount_bestow'),
})

export default defineZone({
  routes: {
    ...routes,
    ...logRoutes(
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
    ),
  },
})
