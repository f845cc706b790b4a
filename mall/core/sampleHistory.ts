import { isInWallets, move, walletsOf } from './assets.ts'
import { daysAgo } from './clock.ts'
import { giftRow } from './gifts.ts'
import { log, type LogRow } from './logs.ts'
import type { Member } from './members.ts'
import { amount } from './money.ts'
import type { History } from './zone.ts'

// Ready-made histories for a zone's `history`. They are written for the members with `hasHistory`.

function daily(of: string[], days: number, write: (member: Member, day: number, at: string) => void): History {
  return {
    of,
    create(member) {
      if (member.hasHistory) for (let day = days; day > 0; day--) write(member, day, daysAgo(day + (day % 7) / 9))
    },
  }
}

/** An asset that the member got once and has kept, in hundredths. */
export const sampleBalance = (credit: string, num: number, remark = '新年活动赠送'): History => ({
  of: [credit],
  create: (member) => member.hasHistory && move(member, credit, num, remark, daysAgo(91)),
})

/** A ledger of one entry a day, which repeats these movements (in hundredths). */
export const sampleLedger = (credit: string, movements: [remark: string, num: number][], days = 90) =>
  daily([credit], days, (member, day, at) => {
    const [remark, num] = movements[day % movements.length]!
    move(member, credit, num, remark, at)
  })

/** A log of one row a day: more than two pages. */
export const sampleLog = (route: string, row: (day: number, at: string, member: Member) => LogRow, days = 45) =>
  daily([route], days, (member, day, at) => log(member, route, row(day, at, member)))

/** The two sides of a member's sample gift on a day: two of three gifts go out. */
export function sampleGiftSides(member: Member, day: number) {
  const friend = member.mid === 3 ? { mid: 4, mobile: '13800000004' } : { mid: 3, mobile: '13800000003' }
  return day % 3 ? { giver: member, receiver: friend } : { giver: friend, receiver: member }
}

/** Gifts of an asset in `member.bestow_log`. */
export const sampleGifts = (bestow_type: string) =>
  sampleLog('member.bestow_log', (day, at, member) => {
    const { giver, receiver } = sampleGiftSides(member, day)
    const [given, cost] = [100 * (12 + (day % 8)), day % 2 ? 0 : 150]
    const [num, fee, deducted] = [amount(given), amount(cost), amount(given + cost)]
    return {
      ...giftRow(member, giver, receiver, at),
      bestow_type,
      all_num: deducted,
      bestow_num: num,
      gain_num: num,
      price: '12.50',
      gain_price: '8.80',
      loss_credit_activate_num: fee,
      loss_bestow_type_num: fee,
      loss_bestow_type_num_all: deducted,
      fee,
      remark: day % 4 ? '' : '生日快乐',
    }
  })

const [releaseOrders, releasePayments] = ['auction.release.release_log_list', 'auction.release.release_detail_list']

/** The id of a sample release order; `series` is the number given to `sampleReleases`. */
export const sampleReleaseId = (mid: number, series: number, day: number) => `${mid}${series}${100 + day}`

/** Release orders of an asset in every state, their payments, and what is still frozen. `series` keeps ids apart. */
export const sampleReleases = (credit_type: string, series: number, more: (day: number) => LogRow = () => ({})) =>
  daily([`frozen_${credit_type}`, releaseOrders, releasePayments], 45, (member, day, at) => {
    const id = sampleReleaseId(member.mid, series, day)
    const status = day > 30 ? 1 : day % 11 ? 0 : 4
    const payments = day > 30 ? 30 : Math.min(day, 28)
    const each = 100 * (5 + (day % 7))
    const left = each * (30 - payments)
    const wallet = isInWallets(credit_type) && walletsOf(member)[day % walletsOf(member).length]
    if (left)
      move(member, `frozen_${credit_type}`, left, '购物赠送，待释放', at, wallet ? [{ id: wallet.id, num: left }] : [])
    log(member, releaseOrders, {
      id,
      order_sn: `SF2026${id.padStart(8, '0')}`,
      credit_type,
      from_type: day % 2 ? 2 : [9, 3, 1][day % 3],
      status,
      status_text: { 0: '释放中', 1: '已结束', 4: '已停止' }[status],
      ...(wallet && {
        walletsn: wallet.walletsn,
        walletprice: amount(wallet.price),
        change_green_credit: day % 4 ? '0.00' : amount(each),
      }),
      amount: amount(each * 30),
      amount_has: amount(each * payments),
      amount_left: amount(left),
      remark: day % 5 ? '购物赠送，每日释放' : '活动加赠，双倍释放',
      create_time: at,
      ...more(day),
    })
    for (let paid = 0; paid < payments; paid++)
      log(member, releasePayments, {
        release_log_id: id,
        amount: amount(each),
        remark: paid % 10 ? '每日释放' : '',
        create_time: daysAgo(day - paid),
      })
  })
