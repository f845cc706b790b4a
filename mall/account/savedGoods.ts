import { defineZone, done, forMembers, memberState, requires, type Fields } from '../core/index.ts'
import { goodsById, shopperOf } from '../core/shop/index.ts'

/** The goods that a member has looked at, the newest first. */
const footprintsOf = memberState(({ hasHistory }) => ({
  goods: hasHistory ? [1034, 1001, 1070, 1016, 1086, 1025, 1048, 1062] : [],
}))

/** A record's id is not its goods' id, so that a client that mixes them up is found out. */
const recordId = (goodsid: number) => goodsid + 70_000

const rowsOf = (ids: number[]) =>
  ids
    .flatMap((id) => goodsById(id) ?? [])
    .map(({ id, thumbs, title, marketprice, salesreal }) => ({
      id: recordId(id),
      goodsid: id,
      thumb: thumbs[0],
      title,
      marketprice,
      count: salesreal % 400,
    }))

const without = (ids: number[], fields: Fields) => {
  const removed: number[] = JSON.parse(fields.ids!).map(Number)
  return ids.filter((id) => !removed.includes(recordId(id)))
}

export default defineZone({
  routes: forMembers({
    'member.favorite.get_list': (_, member) => done({ list: rowsOf(shopperOf(member).favorites) }),
    'member.favorite.remove': requires(['ids'], (fields, member) => {
      shopperOf(member).favorites = without(shopperOf(member).favorites, fields)
      return done()
    }),
    'member.history.get_list': (_, member) => done({ list: rowsOf(footprintsOf(member).goods) }),
    'member.history.remove': requires(['ids'], (fields, member) => {
      footprintsOf(member).goods = without(footprintsOf(member).goods, fields)
      return done()
    }),
  }),
  extend: {
    'goods.detail.getdetail': (_, { id }, { member }) => {
      if (member) footprintsOf(member).goods = [...new Set([Number(id), ...footprintsOf(member).goods])]
    },
  },
})
