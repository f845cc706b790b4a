/*
 * Serves a fixed set of articles by category, by keyword and one by one. The full records are
 * built once on loading from the compact `texts` table, and the routes filter or look them up
 * without changing them.
 */
import { byId, daysAgo, defineZone, done, page, picture, refuse, requires, type Routes } from '../core/index.ts'

const categories = ['产地故事', '厨房灵感', '选购指南', '会员课堂'].map((category_name, n) => ({
  id: n + 1,
  category_name,
}))

/** Category, things in the picture, title, summary, text. */
// prettier-ignore
const texts: [number, string, string, string, string][] = [
  [1, 'strawberry+cherries', '凌晨四点的丹东：一颗草莓的24小时', '从大棚到餐桌，全程不超过一天', '草莓在日出前采摘，预冷两小时后装入防震果托，随当天第一班冷链车出发。收到后请冷藏，吃前再洗。'],
  [2, 'cooked-rice+sheaf-of-rice', '新米这样煮，不配菜也能吃两碗', '水米比例和浸泡时间是关键', '新米含水量高，米与水按1:1.1即可。轻淘两遍，浸泡二十分钟，跳闸后再焖十分钟。'],
  [3, 'crab+shrimp', '三招挑出满黄的大闸蟹', '看脐、捏腿、掂分量', '脐部饱满凸起、蟹腿坚实、同样大小更压手的，才是好蟹。死蟹不可食用，签收时请当面验货。'],
  [4, 'red-envelope+money-bag', '优惠券怎么用最划算？一文看懂叠加规则', '先满减，再用券', '每笔订单可使用一张优惠券，与店铺满减同时生效。每周三会员日，领券中心会上架限量折扣券。'],
  [1, 'teapot+teacup-without-handle', '在海拔八百米的茶园，等一场春雨', '明前茶为什么贵', '清明前气温低，芽头长得慢，一斤干茶要采六万多个芽头。冲泡时水温以八十五度为宜。'],
  [2, 'croissant+glass-of-milk+egg', '十分钟早餐：一周五天不重样', '', '前一晚备好食材，早上只需加热。可颂复烤三分钟，夹入煎蛋和生菜，配一杯温牛奶。'],
  [3, 'tangerine+lemon', '橙、橘、柑、柚，到底怎么分', '好不好剥，是最简单的办法', '橘子最好剥，柑次之，橙要用刀。同一品种里，皮薄而沉手的水分更足。'],
  [4, 'locked', '保护好您的交易密码', '这三种来电请直接挂断', '凡是索要验证码、要求共享屏幕或引导转账到“安全账户”的，都是诈骗。'],
]

/**
 * Ids follow the order of `texts`, starting at 101, so inserting a text in the middle shifts the
 * ids after it and can break the sample links. A category id missing from `categories` would throw
 * on loading. Each third article has no author.
 */
const articles = texts.map(([category_id, things, article_title, resp_desc, text], n) => ({
  id: 101 + n,
  category_id,
  category_name: byId(categories, category_id)!.category_name,
  article_title,
  resp_desc,
  resp_img: picture(things),
  article_author: n % 3 === 2 ? '' : '澜禾编辑部',
  article_content: `<p><img data-lazy="${picture(things, 'wide', 2)}" width="600" height="440"></p><p>${text}</p>`,
}))

const routes: Routes = {
  'article.get_category': () => done({ list: categories }),

  'article.get_list': requires(['page'], ({ category_id, keyword = '', ...fields }) => {
    // Without a category all articles stay in, and the empty default keyword matches each title.
    const rows = articles
      .filter((article) => !category_id || article.category_id === Number(category_id))
      .filter((article) => article.article_title.includes(keyword))
    // Paging comes after both filters, so pages are cut from the matches alone.
    return done(page(rows, fields))
  }),

  'article.get_detail': requires(['id'], ({ id }) => {
    const article = byId(articles, id)
    // The date is derived from the id at each request: article 101 is one day old, 108 eight days.
    // Only the date part of the text is kept.
    return article ? done({ ...article, article_date: daysAgo(article.id - 100).slice(0, 10) }) : refuse('文章不存在')
  }),
}

export default defineZone({
  routes,
  menu: { 资讯: { 全部文章: 'article/sort', 产地故事: 'article/list?id=1' } },
  samples: { 'article/list': 'id=1', 'article/detail': 'id=101' },
})
