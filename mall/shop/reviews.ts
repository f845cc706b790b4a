/*
 * Shows the reviews of goods and keeps those that members write during a session. Written reviews
 * are stored per goods id and put before the generated ones, and the detail page, the short
 * preview and the paged list all read this same joined list. A review added through `addReview`
 * therefore shows up in all three at once.
 */
import {
  avatar,
  daysAgo,
  defineZone,
  done,
  now,
  page,
  refuse,
  requires,
  sessionState,
  type Session,
} from '../core/index.ts'
import { goodsById, type Goods } from '../core/shop/index.ts'

export interface Review {
  nickname: string
  headimgurl: string
  createtime: string
  content: string
  images: string[]
  reply_content?: string
  reply_images?: string[]
  append_content?: string
  append_images?: string[]
  /** 1: the follow-up is still being checked. */
  replychecked?: 0 | 1
  append_reply_content?: string
}

const names = ['陈**秋', '小**禾', '阿**妈', 'L**n', '老**头', '南**橘', '王**明']

/** Goods with an odd id have reviews, enough for a second page. */
function sampleReviews({ id, thumbs }: Goods): Review[] {
  // Each text holds only what differs from a plain review, and the defaults below fill in the
  // rest. The third has pictures but no words, the fourth a follow-up still being checked, and the
  // last no portrait.
  const texts: Partial<Review>[] = [
    {
      content: '包装很用心，比图片上还好，已经推荐给同事了。',
      images: thumbs.slice(1),
      reply_content: '感谢您的认可，期待再次光临！',
    },
    {
      content: '第三次回购，品质一直稳定，物流也快。',
      append_content: '家里人都很满意，又下了一单。',
      append_images: thumbs.slice(1, 2),
      append_reply_content: '谢谢支持，老客户下单备注即可领取小礼品。',
    },
    { images: thumbs.slice(2) },
    {
      content: '价格实惠，就是快递晚了一天。',
      reply_content: '抱歉让您久等了，已反馈给快递公司。',
      append_content: '客服处理很及时。',
      replychecked: 1,
    },
    { content: '和描述的一样，满意。', headimgurl: '' },
  ]
  // Goods 1001 get 23 reviews and goods 1002 none. Dates run from 3 days ago for the first to
  // about 53 for the last, so the list is newest first. The text is spread last because it must
  // win over the defaults, as with the empty portrait.
  return Array.from({ length: id % 2 ? 23 : 0 }, (_, n) => ({
    nickname: names[n % names.length]!,
    headimgurl: avatar(n + 6),
    createtime: daysAgo(3 + n * 2.3),
    content: '',
    images: [],
    replychecked: 0,
    ...texts[n % texts.length],
  }))
}

const written = sessionState(() => new Map<number, Review[]>())

/** Puts a member's review at the head of those of the goods. A follow-up changes the record that this returns. */
export function addReview(session: Session, goodsid: number, fields: Partial<Review>) {
  // The given fields come last and replace the defaults, including `createtime` if it is passed.
  const review: Review = { nickname: '', headimgurl: '', createtime: now(), content: '', images: [], ...fields }
  // The list holds the same object that is returned, not a copy. Copying it here would cut later
  // follow-ups off from the list.
  written(session).set(goodsid, [review, ...(written(session).get(goodsid) ?? [])])
  return review
}

/**
 * Written reviews need no sorting against the samples, as the newest sample is already three days
 * old.
 */
const reviewsOf = (session: Session, item: Goods) => [...(written(session).get(item.id) ?? []), ...sampleReviews(item)]

export default defineZone({
  routes: {
    'goods.detail.get_comments': requires(['id'], ({ id }, session) => {
      const item = goodsById(id)
      if (!item) return refuse('商品已下架')
      const newest = reviewsOf(session, item).slice(0, 2)
      return done({ list: newest.map((review) => ({ ...review, daytime: review.createtime.slice(0, 10) })) })
    }),

    'goods.detail.get_comment_list': requires(['id', 'page', 'getcount'], (fields, session) => {
      const item = goodsById(fields.id)
      return item ? done(page(reviewsOf(session, item), fields)) : refuse('商品已下架')
    }),
  },

  extend: {
    'goods.detail.getdetail'(result, { id = '' }, session) {
      // The id must belong to known goods, because `reviewsOf` reads the item's own id.
      result.getComments = reviewsOf(session, goodsById(id)!).length > 0
    },
  },

  samples: { 'goods/review': 'id=1001' },
})
