import { isAmount } from '@/app/checks'
import { cents } from '@/app/values'

/** What the clearing centre asks for a withdrawal, in yuan; above the change it is a part of the amount, per mille. */
const first_max = 50
const min_amount = 6
const fixed_sxf = 6
const sxf_change = 1000
const sxf = 6

/** What it takes of an amount, and what reaches the card; all in cents. */
export function costsOf(amount: number, isFirst: boolean) {
  const isFree = isFirst && amount <= first_max * 100
  const free = isFree ? 0 : amount <= sxf_change * 100 ? fixed_sxf * 100 : Math.floor((amount * sxf) / 1000)
  return { free, money: Math.max(0, amount - free) }
}

/** What is wrong with an amount, or nothing. */
export function validateWithdrawal(amount: string, isFirst: boolean) {
  if (!isAmount(amount) || !cents(amount)) return '请输入正确的数量金额'
  return isFirst || cents(amount) > min_amount * 100 ? '' : `非首笔最低提现金额为${min_amount}元（不含${min_amount}元）`
}

const above = `${sxf_change}元以上收取${sxf / 10}%手续费；`

export const tips = [
  '【提示】清算中心收取提现手续费：',
  `1. 首笔${first_max}元（含${first_max}元）以下不收手续费，${first_max}元以上${sxf_change}元（含${sxf_change}元）以下收取${fixed_sxf}元手续费，${above}`,
  `2. 次笔最低提现金额${min_amount}元（不含${min_amount}元）；`,
  `3. ${sxf_change}元（含${sxf_change}元）以下提现收取固定${fixed_sxf}元手续费，${above}`,
  '提现实时到账说明：今日交易额需在清算后方能提现，清算时间为当日21:40至次日8:00。',
]
