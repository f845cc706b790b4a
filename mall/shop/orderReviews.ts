/*
 * Lets a member review the goods of a finished order. One request gives the lines to review, the
 * other checks the entries and passes each to addReview.
 */
import { byId, defineZone, done, forMembers, refuse, requires, type Member } from '../core/index.ts'
import { ordersOf, shops } from '../core/shop/index.ts'
import { addReview } from './reviews.ts'

interface Entry {
  goodsid: number
  level: number
  content: string
  images: string[]
}

/**
 * Both requests use this, so an order that isn't in status 3 can't be reviewed by skipping the
 * first.
 */
const completedOrder = (member: Member, id: string) =>
  byId(
    ordersOf(member).filter(({ status }) => status === 3),
    id,
  )

const routes = forMembers({
  'order.comment.uni': requires(['id'], ({ id }, member) => {
    const order = completedOrder(member, id)
    if (!order) return refuse('确认收货后才能评价')
    return done({ shopname: byId(shops, order.merchid)?.merchname ?? '', goods: order.lines })
  }),

  'order.comment.submit': requires(['orderid', 'comments'], ({ orderid, comments }, member, session) => {
    const order = completedOrder(member, orderid)
    if (!order) return refuse('确认收货后才能评价')
    const entries: Entry[] = JSON.parse(comments)
    // Everything is checked before anything is stored, so a refused request leaves no partial
    // reviews. Three lines need three entries, each with content.
    if (entries.length !== order.lines.length || entries.some(({ content }) => !content))
      return refuse('请评价每件商品')
    order.reviewed = true
    // Images come as bare names and become full addresses under the session's origin.
    for (const { goodsid, content, images } of entries)
      addReview(session, Number(goodsid), {
        nickname: member.nickname,
        headimgurl: member.avatar,
        content,
        images: images.map((name) => `${session.origin}/app_upload/images/${name}`),
      })
    return done()
  }),
})

export default defineZone({ routes, samples: { 'order/comment': 'id=20025' } })
