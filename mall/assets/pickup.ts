/*
 * Lets a member take stored receipts out as goods, for two assets that share one pair of routes.
 * The preview and the submission choose lots by the same rule, so the wallets shown are those that
 * will be drawn on. A submission takes the chosen lots from the member and keeps them in a pickup
 * entry.
 */
import {
  amountOf,
  balanceOf,
  cents,
  defineZone,
  done,
  forMembers,
  forPayers,
  lotRows,
  lotsOf,
  now,
  pickupGoods,
  pickupNotice,
  pickupsOf,
  refuse,
  requires,
  take,
  type Member,
} from '../core/index.ts'

/** The lots that a quantity consumes, the cheapest first. */
function lotsToTake(member: Member, credit: string, num: number) {
  // Counts down across the lots, so the sort has to come first. With 300 at the lowest price and
  // 500 at the next, a request for 600 takes 300 from each; lots reached after that get 0 and are
  // filtered out.
  let left = num
  return lotsOf(member, credit)
    .toSorted((a, b) => a.price - b.price)
    .map((lot) => {
      const taken = Math.min(lot.num, left)
      left -= taken
      return { ...lot, num: taken }
    })
    .filter((lot) => lot.num > 0)
}

const pickupRoutes = (credit: string, name: string, preview: string, submit: string) => ({
  ...forMembers({
    [preview]: ({ take_num = '' }, member) =>
      done({
        ...pickupGoods,
        [credit]: amountOf(member, credit),
        wallet_list: lotRows(lotsToTake(member, credit, cents(take_num))),
        need_msg: pickupNotice,
      }),
  }),
  ...forPayers(
    {
      [submit]: requires(['take_num'], ({ take_num }, member: Member) => {
        // Must precede the choice of lots, which would otherwise quietly return less than was
        // asked.
        if (cents(take_num) > balanceOf(member, credit)) return refuse(`可用${name}不足`)
        const lots = lotsToTake(member, credit, cents(take_num))
        take(member, credit, lots, `${name}提货`)
        const pickups = pickupsOf(member)
        // The newest pickup goes first. The id is worked out before the insertion, so the first
        // pickup in an empty list gets 9001.
        pickups.unshift({ id: 9001 + pickups.length, credit, lots, pieces: Number(take_num), createtime: now() })
        return done()
      }),
    },
    'pay_pass',
  ),
})

const description = `<p>选用云南勐海百年古树春茶，传统渥堆发酵，干仓陈放五年。汤色红浓，入口醇厚，回甘持久。</p>
<p><img src="${pickupGoods.goods_thumb}"></p>
<p>净含量：357g<br>保存方法：通风、干燥、避光，远离异味</p>`

export default defineZone({
  routes: {
    ...pickupRoutes('credit1', 'T仓单', 'e_shop.take_ml.credit1_take_info', 'e_shop.take_ml.credit1_take'),
    ...pickupRoutes('e_credit', 'E仓单', 'e_shop.take_ml.take_info', 'e_shop.take_ml.take'),
    'e_shop.take_ml.goods_info': () => done({ ...pickupGoods, goods_content: description }),
  },
})
