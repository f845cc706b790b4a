/*
 * Runs the chats between members and the mall's shops. A session has one list of tickets, and both
 * sides work on the same objects: what one side writes, the other reads. ticketsOn narrows that
 * list to what a member may see on a side, and the routes look tickets up through it. Opening a
 * ticket clears the mark of the side that opens it; write sets the mark for the opposite side.
 */
import {
  byId,
  daysAgo,
  defineZone,
  done,
  forMembers,
  later,
  now,
  page,
  picture,
  refuse,
  requires,
  sessionState,
  type Fields,
  type Member,
  type Session,
} from '../core/index.ts'
import { goods, goodsById, shops, specialOf } from '../core/shop/index.ts'
import { HOLDER, mobileOf, SUPPLIER } from './suppliers.ts'

/** `belongs` is 0 for the member and 1 for the merchant; `type` is 0 for a text, 1 for a picture, 2 for goods. */
interface Message {
  belongs: number
  type: number
  content: string
  /**
   * Sample texts and pictures leave it out, and a message sent without goods_id carries 0;
   * settled.create_work_order treats both alike.
   */
  goodsid?: number
}

interface Ticket {
  id: number
  /**
   * Compared by identity in ticketsOn, so it must be the session's own member object, not a copy.
   */
  member: Member
  shop: (typeof shops)[number]
  logs: Message[]
  update_time: string
  /** The side that has something new to read. */
  unreadBy?: number
}

const text = (belongs: number, content: string): Message => ({ belongs, type: 0, content })

const ticketsOf = sessionState(({ members }): Ticket[] => {
  // Must find someone: the `!` only quiets the type checker, and a missing member would end up as
  // undefined in the ticket.
  const member = (mid: number) => members.find((one) => one.mid === mid)!
  const { id: goodsid, merchid } = goods.find((item) => specialOf(item).dezo)!
  return [
    {
      id: 1,
      member: member(3),
      shop: byId(shops, merchid)!,
      update_time: daysAgo(0.1),
      unreadBy: 0,
      logs: [
        { belongs: 0, type: 2, content: '', goodsid },
        text(0, '你好，这款今天下单什么时候能发货？'),
        text(1, '您好，下午四点前下单当天发出，福州市区次日送达。'),
      ],
    },
    {
      id: 2,
      member: member(HOLDER),
      shop: shops[0]!,
      update_time: daysAgo(0.3),
      unreadBy: 1,
      logs: [text(0, '大闸蟹的提货卡周末可以用吗？'), { belongs: 0, type: 1, content: picture('crab', 'wide') }],
    },
  ]
})

/** The sample supplier answers for all of the mall's shops. */
const ticketsOn = (side: number, member: Member, session: Session) =>
  ticketsOf(session).filter((ticket) => (side ? member.mid === SUPPLIER : ticket.member === member))

/**
 * With `unreadBy` undefined a ticket counts for neither side.
 */
const unreadOn = (side: number, member: Member, session: Session) =>
  ticketsOn(side, member, session).filter(({ unreadBy }) => unreadBy === side).length

/**
 * `side` is the one whose picture is wanted: 0 gives the member's avatar, 1 the shop's logo.
 */
const avatarOf = ({ member, shop }: Ticket, side: number) => (side ? shop.logo : member.avatar)

function write(ticket: Ticket, message: Message) {
  ticket.logs.push(message)
  // 1 - belongs is the opposite side: a message from the member (0) is unread by the merchant (1).
  // A reply thereby also clears the writer's own mark.
  Object.assign(ticket, { update_time: now(), unreadBy: 1 - message.belongs })
}

/**
 * The merchant finds a ticket by its id and can't create one. A member finds it by shop, and gets
 * a new one where there is none yet.
 */
function openTicket({ belongs, merchid, work_order_id }: Fields, member: Member, session: Session) {
  if (belongs === '1') return byId(ticketsOn(1, member, session), work_order_id)
  const shop = byId(shops, merchid)
  const tickets = ticketsOf(session)
  // A function, because the search must run again after the push below.
  const find = () => ticketsOn(0, member, session).find((ticket) => ticket.shop === shop)
  // The samples have ids 1 and 2, so the first new ticket gets 3. Length plus one stays unique as
  // long as no ticket is removed. With empty logs, the ticket stays out of settled.work_order_list
  // until somebody writes.
  if (shop && !find()) tickets.push({ id: tickets.length + 1, member, shop, logs: [], update_time: now() })
  return find()
}

export default defineZone({
  routes: forMembers({
    'settled.get_work_order_type': (_, member, session) =>
      done({
        type: Number(member.mid === SUPPLIER),
        user_count: unreadOn(0, member, session),
        merch_count: unreadOn(1, member, session),
      }),

    'settled.work_order_list': requires(['type'], (fields, member, session) => {
      const side = Number(fields.type)
      // The filters return new arrays, so sorting leaves the session's list in its order. In the
      // rows, user_is_read and merch_is_read are 1 while that side still has something to read.
      const rows = ticketsOn(side, member, session)
        .filter(({ logs }) => logs.length)
        .sort((a, b) => b.update_time.localeCompare(a.update_time))
        .map((ticket) => ({
          id: ticket.id,
          merch_id: ticket.shop.id,
          merchname: ticket.shop.merchname,
          username: ticket.member.nickname,
          avatar: avatarOf(ticket, 1 - side),
          user_is_read: Number(ticket.unreadBy === 0),
          merch_is_read: Number(ticket.unreadBy === 1),
          update_time: ticket.update_time.slice(5),
          log: ticket.logs.at(-1),
        }))
      return done(page(rows, fields))
    }),

    'settled.create_work_order': requires(['merchid', 'belongs'], (fields, member, session) => {
      const ticket = openTicket(fields, member, session)
      if (!ticket) return refuse('工单不存在')
      // The condition keeps one side's visit from clearing what the other side hasn't read.
      if (ticket.unreadBy === Number(fields.belongs)) ticket.unreadBy = undefined
      const logs = ticket.logs.map(({ goodsid, ...message }) => {
        // Where no goods are found, the four fields are undefined, but each message still has a
        // `goods` object.
        const { id, thumb, title, marketprice } = goodsById(goodsid ?? 0) ?? {}
        return { ...message, avatar: avatarOf(ticket, message.belongs), goods: { id, thumb, title, marketprice } }
      })
      return done({
        work_order_id: ticket.id,
        merchname: fields.belongs === '1' ? ticket.member.nickname : ticket.shop.merchname,
        logs,
      })
    }),

    'settled.send_work_order': requires(
      ['work_order_id', 'type', 'belongs'],
      ({ work_order_id, type, belongs, content = '', goods_id = '' }, member, session) => {
        const ticket = byId(ticketsOn(Number(belongs), member, session), work_order_id)
        if (!ticket) return refuse('工单不存在')
        // Goods need a goods_id that exists; any other type needs content.
        if (type === '2' ? !goodsById(goods_id) : !content) return refuse('消息不能为空')
        const message = { belongs: Number(belongs), type: Number(type), content, goodsid: Number(goods_id) }
        write(ticket, message)
        // Only a member's message gets the automatic reply, and only if it is still the last one
        // by then. Of two messages in quick succession just the second is answered, and a merchant
        // who replies first prevents it.
        if (!message.belongs)
          later(
            () =>
              ticket.logs.at(-1) === message && write(ticket, text(1, '您好，已收到您的咨询，我们会尽快为您处理。')),
          )
        return done()
      },
    ),
  }),
  extend: {
    'member.get_userinfo': (result, _, session) =>
      void (result.work_order_count = unreadOn(0, session.member!, session) + unreadOn(1, session.member!, session)),
  },
  samples: {
    'chat/index': ['', { member: mobileOf(SUPPLIER) }],
    'chat/detail': 'id=1001&merchid=3',
    'chat/merch': { member: mobileOf(SUPPLIER), query: 'belongs=1&merchid=1&msgid=2', blank: 'withoutLists' },
  },
})
