/*
 * Keeps a member's questions to customer service, with their answers. All routes work on one desk
 * per member, which holds the questions, newest first, and the last id given. A submitted question
 * goes in unanswered; later an answer is written into the same object, which makes it unread.
 * Whether it counts as answered is read from `answer`, not stored.
 */
import {
  byId,
  daysAgo,
  defineZone,
  done,
  forMembers,
  later,
  memberState,
  now,
  picture,
  refuse,
  requires,
} from '../core/index.ts'

interface WorkOrder {
  id: number
  create_time: string
  question: string
  images: string[]
  answer: string
  /**
   * 0 only while an answer waits to be read; a new question starts at 1, as there is nothing to
   * read yet.
   */
  is_read: 0 | 1
}

const samples = (): WorkOrder[] => [
  {
    id: 3,
    create_time: daysAgo(0.2),
    question: '更换了银行卡，签约账户要怎样改成新卡？',
    images: [],
    answer: '',
    is_read: 1,
  },
  {
    id: 2,
    create_time: daysAgo(3),
    is_read: 0,
    question: '收到的草莓有一盒压坏了，外包装也有破损，照片附上。请问可以补发吗？',
    images: [picture('strawberry'), picture('package')],
    answer: '<p>非常抱歉！已为您<b>补发一盒</b>，预计明天送达，破损的商品无需寄回。</p>',
  },
  {
    id: 1,
    create_time: daysAgo(16),
    question: '提现一般多久到账？',
    images: [],
    answer: '<p>工作日提交的提现，一般在次日到账。</p>',
    is_read: 1,
  },
]

/**
 * Counts on from 3 even for an empty desk, so the first new id is 4. A counter doesn't reuse the
 * ids of deleted questions.
 */
const deskOf = memberState(({ hasHistory }) => ({ orders: hasHistory ? samples() : [], lastId: 3 }))
const isAmong =
  (ids: string) =>
  ({ id }: WorkOrder) =>
    ids.split(',').includes(String(id))

export default defineZone({
  routes: forMembers({
    'e_shop.work_order.log_list': ({ is_read }, member) => {
      const { orders } = deskOf(member)
      const unread = orders.filter((order) => !order.is_read)
      // `unread` is counted over all questions, whichever list is asked for.
      const list = (is_read ? unread : orders).map((order) => ({
        ...order,
        status: order.answer ? 1 : 0,
        status_name: order.answer ? '已回复' : '待回复',
      }))
      return done({ not_read_num: unread.length, list })
    },
    'e_shop.work_order.detail': requires(['id'], ({ id }, member) => {
      const detail = byId(deskOf(member).orders, id)
      return detail ? done({ detail }) : refuse('工单不存在')
    }),
    'e_shop.work_order.read': requires(['ids'], ({ ids }, member) => {
      for (const order of deskOf(member).orders.filter(isAmong(ids))) order.is_read = 1
      return done()
    }),
    'e_shop.work_order.delete': requires(['ids'], ({ ids }, member) => {
      const desk = deskOf(member)
      // Replaces the array, so it must be assigned on the desk; a destructured `orders` would
      // leave the desk unchanged.
      desk.orders = desk.orders.filter((order) => !isAmong(ids)(order))
      return done()
    }),
    'e_shop.work_order.submit': requires(['question', 'images'], ({ question, images }, member) => {
      const desk = deskOf(member)
      // `images` is a JSON array of file names. Malformed JSON throws here, before an id is used
      // up.
      const urls = (JSON.parse(images) as string[]).map((name) => `/app_upload/images/${name}`)
      const order: WorkOrder = { id: ++desk.lastId, create_time: now(), question, images: urls, answer: '', is_read: 1 }
      desk.orders.unshift(order)
      // Changes the object already in the list; if it was deleted meanwhile, the answer shows
      // nowhere.
      later(() =>
        Object.assign(order, { answer: '<p>您的问题已收到，客服会在一个工作日内电话联系您。</p>', is_read: 0 }),
      )
      return done()
    }),
  }),
  menu: { 客服: { 我的工单: 'gongdan/index' } },
  samples: { 'gongdan/detail': 'id=2' },
})
