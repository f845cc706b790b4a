import { isAmount } from '@/app/checks'

/** What is wrong with the typed bounds of a price search. Either may be empty. */
export function validatePriceRange(min: string, max: string) {
  if (min && !isAmount(min)) return '最低价格式错误'
  if (max && !isAmount(max)) return '最高价格式错误'
  if (min && max && Number(min) > Number(max)) return '最低价高于最高价啦'
}
