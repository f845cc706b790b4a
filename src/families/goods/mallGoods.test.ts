import { expect, test } from 'vitest'
import { countdownsOf, type GoodsDetail, type GoodsReply } from './mallGoods'

const reply = (goods: Partial<GoodsDetail>, more: Partial<GoodsReply> = {}): GoodsReply => ({
  goods: { title: '', thumb: '', ...goods },
  ...more,
})
const seckillinfo = { status: 0, starttime: 100, endtime: 500, price: '9.90' }

const sale = { isdiscount: 1, isdiscount_time_start: 100, isdiscount_time: 500 }
test.each<[string, GoodsReply, string[]]>([
  ['a running sale', reply(sale), ['距离促销结束 500']],
  ['a sale that has not begun', reply({ ...sale, isdiscount_time_start: 200 }), []],
  ['a sale that is over', reply({ ...sale, isdiscount_time: 199 }), []],
  ['a limited time without seconds left', reply({ istime: 1, start_status: 2, last_time: 0 }), []],
  ['a limited time to come', reply({ istime: 1, start_status: '1', last_time: '60' }), ['距离限时购开始 60']],
  ['a seckill goes first', reply(sale, { seckillinfo }), ['距离秒杀结束 500']],
  [
    'a seckill to come',
    reply(sale, { seckillinfo: { ...seckillinfo, status: 1, starttime: 260 } }),
    ['距离秒杀开始 260'],
  ],
])('counts down: %s', (_, goods, rows) => {
  expect(countdownsOf(goods, 200).map(({ tip, until, seconds }) => `${tip} ${until ?? seconds}`)).toEqual(rows)
})
