/*
 * Lists the static entries that lead from this zone to other screens: balances with a `field`, one
 * entry with an icon instead, and two shops.
 */
import type { Tile } from '@/families/zoneHome/tiles'

/**
 * The link of 消费积分 already has a query string, so a further parameter would have to be joined with
 * "&".
 */
export const tiles: Tile[] = [
  { label: '余额', field: 'credit2', link: 'credit/credit' },
  { label: 'E仓单', field: 'e_credit', link: 'eshop/integral/index' },
  { label: '消费积分', field: 'expense_credit', link: 'xiaofei/index?type=1' },
  { label: '红包', field: 'pack_credit', link: 'eshop/redrmb/index' },
  { label: '购物积分', field: 'shop_credit', link: 'pointsmall/records' },
  { label: '消费券', field: 'credit_xfj', link: 'egtequ/xiaofei/index' },
  { label: '品宣贡献值', field: 'credit_gx', link: 'pinxuan/contribute/index' },
  { label: '品宣手续费', field: 'credit_px', link: 'pinxuan/fee/index' },
  { label: '品宣收益', field: 'px_award', link: 'pinxuan/income/index' },
  { label: '质押额度', field: 'credit_activate', link: 'eshop/activate/index' },
  { label: '兑换额度', field: 'credit_change', link: 'pinxuan/exchange/index' },
  { label: '挂售额度', field: 'credit_put', link: 'pinxuan/sale/limit' },
  { label: '我的渠道', icon: 'friends-o', link: 'pinxuan/team/index' },
]

/**
 * No type is declared here, so a misspelt key would only show up where the entries are used.
 */
export const shops = [
  { title: '贡献值商城', hint: '购物赠贡献值', icon: 'bag', link: 'pinxuan/contribute/shop' },
  { title: '兑换商城', hint: '额度兑好物', icon: 'coupon', link: 'pinxuan/exchange/shop' },
]
