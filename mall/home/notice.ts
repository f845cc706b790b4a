/*
 * Serves the shop's notices as a list and one by one from a fixed table. The home screen reads the
 * titles from the same table, so a notice added here appears there too.
 */
import { defineZone, done, icon, refuse, type Routes } from '../core/index.ts'

export const notices = [
  {
    id: 1,
    thing: 'strawberry',
    title: '春日鲜果季开启：产地直发，满99减20',
    day: '2026-12-24 10:00',
    text: '活动期间，“新鲜水果”分类下的商品满99元立减20元，可与优惠券同时使用。坏果包赔，签收后24小时内拍照即可。',
  },
  {
    id: 2,
    thing: 'delivery-truck',
    title: '元旦期间物流安排通知',
    day: '2026-12-20 09:30',
    text: '1月1日至3日部分地区的配送会有一至两天的延迟，生鲜商品照常冷链发出。给您带来的不便，敬请谅解。',
  },
  {
    id: 3,
    thing: 'locked',
    title: '谨防诈骗：客服不会索要您的交易密码',
    day: '2026-12-12 15:00',
    text: '澜禾集市的工作人员不会以任何理由向您索要登录密码、交易密码或短信验证码。如有疑问，请联系在线客服核实。',
  },
  {
    id: 4,
    thing: 'mobile-phone',
    title: '苹果手机安装说明',
    day: '2026-12-01 09:00',
    text: '请使用Safari浏览器打开下载页，点击“APP 下载更新”，在弹出的提示中选择“安装”，稍候即可在桌面看到澜禾集市。',
    link: 'notice/app?id=4&title=安装手册',
  },
]

const routes: Routes = {
  'shop.notice.get_list': () =>
    done({
      total: notices.length,
      list: notices.map(({ id, thing, title, day, link = '' }) => ({
        id,
        thumb: icon(thing),
        title,
        createtime: day,
        link,
      })),
    }),
  'shop.notice.detail': ({ id }) => {
    // The id arrives as text, while the table holds numbers. Id 100 isn't in the table; the
    // directory's override answers it.
    const found = notices.find((notice) => notice.id === Number(id))
    if (!found) return refuse('公告不存在')
    const { title, day, text } = found
    // The list sends the day as written, the detail as seconds since the epoch. The fixed offset
    // keeps the result independent of the server's time zone: 10:00 in the table is 02:00 UTC.
    return done({ list: { title, createtime: Date.parse(`${day}+08:00`) / 1000, detail: `<p>${text}</p>` } })
  },
}

export default defineZone({ routes, samples: { 'notice/detail': 'id=1', 'notice/app': 'id=4' } })
