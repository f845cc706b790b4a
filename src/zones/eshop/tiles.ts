/*
 * Holds the tile list of a zone's home screen as plain data. Each entry pairs a label with a link,
 * and then has either a `field`, the key of a figure, or an `icon`. The last three entries are the
 * ones with an icon, so no figure key belongs to them. Several links lead to screens outside
 * `eshop`, such as `tcangdan/index`, so changing one of those routes means changing it here too.
 */
import type { Tile } from '@/families/zoneHome/tiles'

export const tiles: Tile[] = [
  { label: '余额', field: 'credit2', link: 'credit/credit' },
  { label: 'E仓单', field: 'e_credit', link: 'eshop/integral/index' },
  { label: '消费积分', field: 'expense_credit', link: 'xiaofei/index?type=2' },
  { label: '绿色积分', field: 'green_credit', link: 'wallet/green/index' },
  { label: '红包', field: 'pack_credit', link: 'eshop/redrmb/index' },
  { label: '购物积分', field: 'shop_credit', link: 'pointsmall/records' },
  { label: '贡献值', field: 'e_contribution', link: 'eshop/contribute/index' },
  { label: '消费券', field: 'credit_xfj', link: 'egtequ/xiaofei/index' },
  { label: 'T仓单', field: 'credit1', link: 'tcangdan/index' },
  { label: 'T积分', field: 'f_expense_credit', link: 'huigou/fpoints/index' },
  { label: '燃料', field: 'fuel', link: 'fuel/fuel' },
  { label: '激活额度', field: 'credit_activate', link: 'eshop/activate/index' },
  { label: 'E购收益', icon: 'chart-trending-o', link: 'eshop/income' },
  { label: '我的分红', icon: 'gold-coin-o', link: 'eshop/divvy/index' },
  { label: '我的钱包', icon: 'paid', link: 'wallet/index' },
]
