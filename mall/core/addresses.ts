/** A delivery address. */
export interface Address {
  id: number
  realname: string
  mobile: string
  province: string
  city: string
  area: string
  street: string
  address: string
  isdefault: 0 | 1
}

/** Member 1 and newcomers have no address, so they add their first one at the checkout. */
export const sampleAddresses = (mid: number): Address[] =>
  (addressBooks[mid] ?? []).map((line, n) => {
    const [realname = '', mobile = '', province = '', city = '', area = '', address = ''] = line.split(' ')
    return { id: mid * 100 + n, realname, mobile, province, city, area, street: '', address, isdefault: n ? 0 : 1 }
  })

const addressBooks: Record<number, string[]> = {
  2: ['陈知秋 13800000002 广东省 广州市 天河区 体育西路103号维多利广场A座1806'],
  3: [
    '林晓禾 13800000003 福建省 福州市 鼓楼区 五四路158号环球广场12层',
    '林晓禾（公司） 13800000003 福建省 福州市 台江区 江滨中大道378号海峡金融商务区B座2301',
    '林妈妈 13906911208 福建省 泉州市 丰泽区 东海街道滨海社区12栋502',
  ],
  4: ['周明远 13800000004 浙江省 杭州市 西湖区 文三路478号华星时代广场C座'],
}
