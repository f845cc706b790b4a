import { validateMobile } from '@/app/checks'
import type { Id } from '@/app/values'

/** What an order asks of the buyer. A field that the screen doesn't show is missing. */
interface Draft {
  address?: Id
  store?: Id
  realname?: string
  mobile?: string
  gift?: Id
}

export const noGift = '请先选择赠品'

/** The first thing that keeps an order from being made, if there is one. */
export function validateOrder({ address, store, realname, mobile, gift }: Draft) {
  const isMissing = (id?: Id) => id !== undefined && !Number(id)
  if (isMissing(address)) return '请先选择收货地址'
  if (isMissing(store)) return '请先选择核销门店'
  if (realname === '') return '请先填写联系人姓名'
  if (mobile === '') return '请先填写联系电话'
  if (mobile && validateMobile(mobile)) return '请填写正确联系电话'
  if (isMissing(gift)) return noGift
  return ''
}

export interface Invoice {
  /** 0: not chosen; 1: on paper; 2: electronic. */
  material: 0 | 1 | 2
  /** 0: not chosen; 1: for a company; 2: for a person. */
  type: 0 | 1 | 2
  invoice: string
  identifier: string
}

export function validateInvoice({ material, type, invoice, identifier }: Invoice) {
  if (!material) return '请先选择发票材质'
  if (!type) return '请先选择发票类型'
  if (!invoice) return '请先填写发票抬头'
  if (type === 1 && !identifier) return '请先填写纳税人识别号'
  return ''
}

/** An invoice in one line, as it goes with the order. */
export function invoiceText({ material, type, invoice, identifier }: Invoice) {
  const [title, number] = [invoice, identifier].map((text) => text.replace(/\s/g, ''))
  const holder = type === 1 ? `单位${number && `: ${number}`}` : '个人'
  return `[${material === 1 ? '纸质' : '电子'}] ${title} （${holder}）`
}
