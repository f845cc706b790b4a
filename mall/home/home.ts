/*
 * Supplies the home screen: the order of its sections, their content, and the pop-up adverts
 * suited to the visitor. Other zones add slides and navigation icons through `fromZones`, which is
 * read at each request. Category links are looked up by name, so the names used here must match
 * the shop's categories.
 */
import { banner, defineZone, done, fromZones, icon, type Routes } from '../core/index.ts'
import { categories } from '../core/shop/index.ts'
import { riskNotice } from './advert.ts'
import { directoryEntry } from './directory.ts'
import { notices } from './notice.ts'

/**
 * Parents and children in one flat list, so that `aisle` finds a category of either level.
 */
const allCategories = [categories.parent, categories.children].flatMap((level) => Object.values(level).flat())

/** The link to the goods of a category. */
function aisle(name: string) {
  // A name that matches no category throws here. For `welcome` that happens while the module
  // loads, for the other links when the home is requested.
  const { id } = allCategories.find((category) => category.name === name)!
  return `others/index/goods?id=${id}&title=${name}`
}

const slide = (name: Parameters<typeof banner>[0], link: string) => ({ thumb: banner(name), link })

/** The home's sections from top to bottom. */
const sections = ['搜索栏', '幻灯片', '导航栏', '公告栏', '魔方栏', '广告栏', '推荐栏', '广告栏1']

const welcome = [
  {
    id: 1,
    image: banner('member', 'tall'),
    content: '',
    is_close: 1,
    words: '去看看',
    link: 'coupon/coupon',
    type: 0,
  },
  {
    id: 2,
    image: banner('spring', 'tall'),
    content: '',
    is_close: 1,
    words: '去逛逛',
    link: aisle('新鲜水果'),
    type: 0,
  },
]

const routes: Routes = {
  // The second advert section is listed but hidden, in keeping with the empty `banner1` below.
  get_indexsort: () => done(sections.map((text) => ({ text, visible: text === '广告栏1' ? 0 : 1 }))),

  // Slides of other zones come after the fixed ones. Their icons go before the last two entries,
  // so all categories and the directory stay at the end. Icons are first collected as triples and
  // turned into the reply's fields in one final step.
  get_index_item: () =>
    done({
      banner: [
        slide('spring', aisle('新鲜水果')),
        slide('rice', 'goods/goods?id=1034'),
        slide('seafood', aisle('海鲜水产')),
        slide('group', 'pingou/index'),
        ...fromZones('banners').flat(),
      ],
      notice: notices.map(({ title }) => ({ title })),
      nav_icon: [
        ['strawberry', '新鲜水果', aisle('新鲜水果')],
        ['leafy-green', '蔬菜肉蛋', aisle('蔬菜肉蛋')],
        ['shrimp', '海鲜水产', aisle('海鲜水产')],
        ['cookie', '休闲零食', aisle('休闲零食')],
        ['shopping-bags', 'E购', 'eshop/index'],
        ['red-envelope', '领券中心', 'coupon/coupon'],
        ['potted-plant', '品宣商城', 'pinxuan/index'],
        ['bullseye', '团购', 'collect/index'],
        ['wrapped-gift', '兑换区', 'pointsmall/index'],
        ['gem-stone', 'E购特区', 'egtequ/index'],
        ['chart-increasing', 'A仓单', 'acdan/index'],
        ...fromZones('nav')
          .flat()
          .map(({ icon, title, link }) => [icon, title, link]),
        ['card-index-dividers', '全部分类', 'others/index/sort'],
        directoryEntry,
      ].map(([thing, navname, url]) => ({ icon: icon(thing!), navname, url })),
      cube: [
        { img: banner('breakfast', 'card'), url: aisle('糕点饼干') },
        { img: banner('tea', 'tile'), url: aisle('酒水茶饮') },
        { img: banner('baby', 'small'), url: aisle('母婴玩具') },
        { img: banner('digital', 'small'), url: aisle('数码配件') },
      ],
      gg: { banner: [slide('home', aisle('居家日用')), slide('member', 'coupon/coupon')], banner1: [] },
    }),

  /** Who has just joined, and has no trade password yet, is welcomed; whoever may not give is told why. */
  ads_list: (_, { member }) => {
    // Checked first, so a blocked member who hasn't signed sees the risk notice alone, even
    // without a trade password. Once `ads_submit` has set `noticed`, the welcome rule applies.
    if (member?.is_transfer_black && !member.noticed) return done({ list: [riskNotice] })
    // A visitor without a member or a mobile number gets an empty list.
    return done({ list: member?.mobile && !member.paypassword ? welcome : [] })
  },
  ads_button: () => done(),
}

export default defineZone({ routes })
