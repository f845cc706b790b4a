/*
 * Gives each shop in the catalogue five stores and estimates the distance between two places. The
 * first store stands at the shop's own address, whose first three characters become the area; the
 * other four places are fixed. A store's id is ten times the shop's plus 0 to 4, so shop 7 gets 70
 * to 74.
 */
import { shops } from './catalogue.ts'

/** The stores in which a shop hands out what was ordered. */
export const stores = shops.flatMap(({ id: merchid, merchname, province, city, mobile, logo, ...home }) =>
  [
    { name: '旗舰店', area: home.address.slice(0, 3), address: home.address.slice(3), lat: home.lat, lng: home.lng },
    { name: '东街口店', area: '鼓楼区', address: '八一七北路84号东百中心B馆1层', lat: 26.0862, lng: 119.2991 },
    { name: '万宝店', area: '台江区', address: '工业路193号宝龙城市广场2层', lat: 26.0643, lng: 119.2889 },
    { name: '福州仓山浦上商圈人民路店', area: '仓山区', address: '人民路18号', lat: 26.0412, lng: 119.2731 },
    { name: '福州仓山浦上商圈人民广场店', area: '仓山区', address: '人民广场2号', lat: 26.0398, lng: 119.2764 },
  ].map(({ name, ...place }, n) => ({
    id: merchid * 10 + n,
    merchid,
    storename: `${merchname}（${name}）`,
    merchname,
    saletime: '09:30-21:30',
    province,
    city,
    detailed: '',
    tel: mobile,
    logo,
    ...place,
  })),
)

/** Kilometres between two places. */
export function distance(a: { lat: number; lng: number }, b: { lat: number; lng: number }) {
  const north = (a.lat - b.lat) * 111
  // Degrees of longitude narrow with latitude: at 26° one is about 111 × 0.899 ≈ 100 km.
  const east = (a.lng - b.lng) * 111 * Math.cos((a.lat * Math.PI) / 180)
  return Math.hypot(north, east)
}
