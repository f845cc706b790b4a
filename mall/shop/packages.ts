/*
 * Shows goods packages: those that contain certain goods, one in detail, and the options that a
 * package allows. It also adds the packages to the goods detail. Prices come from packagePriceOf
 * for each item and are summed in cents.
 */
import { amount, byId, cents, defineZone, done, refuse, requires } from '../core/index.ts'
import { goodsById, packageOptionsOf, packagePriceOf, packages, packagesWith, type Goods } from '../core/shop/index.ts'

const sum = (goods: Goods[], priceOf: (item: Goods) => number) =>
  amount(goods.reduce((all, item) => all + priceOf(item), 0))

/**
 * The last goods give the picture, so a package must have at least one.
 */
const card = ({ id, title, goods }: (typeof packages)[number]) => ({
  id,
  title,
  thumb: goods.at(-1)!.thumbs[0],
  goodsprice: sum(goods, ({ minprice }) => cents(minprice)),
  price: sum(goods, packagePriceOf),
})

export default defineZone({
  routes: {
    'goods.package.getinfo': requires(['goodsid'], ({ goodsid }) => {
      const item = goodsById(goodsid)
      return item ? done({ list: packagesWith(item).map(card) }) : refuse('商品已下架')
    }),

    'goods.package.getdetail': requires(['pid'], ({ pid }) => {
      const found = byId(packages, pid)
      if (!found) return refuse('套餐已下架')
      // The row id joins package and place: the third goods of package 4 get 42. This stays unique
      // up to ten goods a package.
      const list = found.goods.map((item, n) => ({
        id: found.id * 10 + n,
        goodsid: item.id,
        thumb: item.thumbs[0],
        title: item.title,
        packageprice: amount(packagePriceOf(item)),
        option: item.options.length > 0,
      }))
      return done({ package: card(found), list })
    }),

    'goods.package.option': requires(['pid', 'goodsid'], ({ pid, goodsid }) => {
      // An unknown package becomes an empty list, so it ends in the same refusal as goods outside
      // the package.
      const item = byId(byId(packages, pid)?.goods ?? [], goodsid)
      if (!item) return refuse('套餐中没有该商品')
      return done({ list: packageOptionsOf(item).map(({ id, title }) => ({ optionid: id, title })) })
    }),
  },

  extend: {
    'goods.detail.getdetail'(result, { id = '' }) {
      // With no package the list is empty and packageid undefined.
      const found = packagesWith(goodsById(id)!)
      Object.assign(result, { packages: found.map(card), packageid: found[0]?.id })
    },
  },

  samples: { 'goods/package': 'id=1110', 'goods/detail': 'id=1' },
})
