/*
 * Holds the tile list of the F shop's home screen as data, in the same shape as the list of the
 * `eshop` zone. An entry has a label and a link, plus either the key of a figure in `field` or an
 * `icon`; the three icon entries close the list. Some assets appear in both zones under the same
 * link, so a moved screen such as `fuel/fuel` must be changed in both lists.
 */
import type { Tile } from '@/families/zoneHome/tiles'

export const tiles: Tile[] = [
  { label: 'F积分', field: 'f_point', link: 'fshop/fjfen/index' },
  { label: 'F仓单', field: 'f_credit', link: 'fshop/fcdan/index' },
  { label: '分红值', field: 'all_dividend_credit', link: 'fshop/fenhon/index' },
  { label: '绿色积分', field: 'green_credit', link: 'wallet/green/index' },
  { label: 'F权益', field: 'f_right', link: 'fshop/fquanyi/index' },
  { label: 'T仓单', field: 'credit1', link: 'tcangdan/index' },
  { label: 'E仓单', field: 'e_credit', link: 'eshop/integral/index' },
  { label: '消费券', field: 'credit_xfj', link: 'egtequ/xiaofei/index' },
  { label: '消费积分', field: 'expense_credit', link: 'xiaofei/index' },
  { label: 'A仓单', field: 'a_credit', link: 'acdan/mine/index' },
  { label: 'F1积分', field: 'all_f1_point', link: 'fshop/fone/index' },
  { label: 'T积分', field: 'f_expense_credit', link: 'huigou/fpoints/index' },
  { label: '燃料', field: 'fuel', link: 'fuel/fuel' },
  { label: '兑换值', field: 'exchange_credit', link: 'fshop/dhzhi/index' },
  { label: '激活额度', field: 'create_activate', link: 'eshop/activate/index' },
  { label: '我的渠道', icon: 'friends-o', link: 'fshop/qudao/index' },
  { label: '我的收益', icon: 'chart-trending-o', link: 'fshop/income' },
  { label: '我的钱包', icon: 'paid', link: 'wallet/index' },
]
