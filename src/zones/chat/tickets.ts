/*
 * Describes the messages of a ticket thread, and derives a fallback avatar from the side and a
 * one-line summary from the type.
 */
import { isSame, type Amount, type Code, type Id } from '@/app/values'

export const TicketSide = { member: 0, merchant: 1 } as const
/**
 * These values are also positions in the array of `summaryOf`; a type beyond 2 yields undefined
 * there.
 */
export const TicketMessageType = { text: 0, picture: 1, goods: 2 } as const

export interface TicketGoods {
  id?: Id
  thumb?: string
  title?: string
  marketprice?: Amount
}

export interface TicketMessage {
  belongs?: Code
  type: Code
  /** The text, or the picture's URL. */
  content?: string
  avatar?: string
  goods?: TicketGoods
}

export const defaultAvatar = (side?: Code) =>
  isSame(side, TicketSide.merchant) ? '/static/images/supplier/merchant.svg' : '/static/images/avatar.png'

/** A message in one line. */
export const summaryOf = ({ type, content }: TicketMessage) => [content, '[图片]', '[商品]'][Number(type)]
