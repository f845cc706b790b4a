/*
 * Holds the static entries that lead from this zone to other screens, as data without logic. An
 * entry in `tiles` pairs its label and link with either a `field` or an `icon`, while those in
 * `shops` have a hint and an icon. Many links lead outside `pingou/`, so moving a screen elsewhere
 * can require a change here.
 */
import type { Tile } from '@/families/zoneHome/tiles'

/**
 * Labels and field names can't be derived from each other: T仓单 is `credit1`, 消费券 is `credit_xfj`.
 */
export const tiles: Tile[] = [
  { label: '消费券', field: 'credit_xfj', link: 'egtequ/xiaofei/index' },
  { label: '购物券', field: 'coupon', link: 'pingou/buyquan/index' },
  { label: '提货券', field: 'delivery_coupon', link: 'pingou/pickquan/index' },
  { label: 'T仓单', field: 'credit1', link: 'tcangdan/index' },
  { label: 'E仓单', field: 'e_credit', link: 'eshop/integral/index' },
  { label: 'A仓单', field: 'a_credit', link: 'acdan/mine/index' },
  { label: 'T积分', field: 'f_expense_credit', link: 'huigou/fpoints/index' },
  { label: '购物积分', field: 'shop_credit', link: 'pointsmall/records' },
  { label: '燃料', field: 'fuel', link: 'fuel/fuel' },
  { label: '拼购贡献值', field: 'pg_contribution', link: 'pingou/contribute/index' },
  { label: '权益值', field: 'equity_credit', link: 'acdan/mine/quanyi' },
  { label: '绿色积分', field: 'green_credit', link: 'wallet/green/index' },
  { label: '激活额度', field: 'create_activate', link: 'eshop/activate/index' },
  { label: 'F权益', field: 'f_right', link: 'fshop/fquanyi/index' },
  { label: 'F1积分', field: 'f1_point', link: 'fshop/fone/index' },
  { label: '分红值', field: 'dividend_credit', link: 'fshop/fenhon/index' },
  { label: '我的渠道', icon: 'friends-o', link: 'pingou/mine/channel' },
  { label: '拼购收益', icon: 'chart-trending-o', link: 'pingou/mine/income' },
]

/**
 * Here `coupon` is the name of an icon, whereas in `tiles` it is a field.
 */
export const shops = [
  { title: '贡献值商城', hint: '购物赠贡献值', icon: 'bag', link: 'pingou/contribute/shop' },
  { title: '兑换商城', hint: '好物随心换', icon: 'coupon', link: 'pingou/exchange/shop' },
  { title: '中奖库', hint: '拼中来提货', icon: 'gift', link: 'pingou/prizeku/index' },
]
