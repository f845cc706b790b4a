/** One entry of a tab bar. */
export interface TabBarItem {
  iconPath: string
  selectedIconPath: string
  text: string
  textColor?: string
  selectedTextColor?: string
  /** A badge on the icon. */
  counts?: number
  /** A tab screen; in the bars of the zones any screen, below "/pages/". */
  pagePath?: string
  /** A screen that is no tab screen. */
  navPath?: string
}

/**
 * `path` is relative to "/pages/" and has no leading slash: `mainBar` adds the prefix, `zoneBar`
 * leaves it out.
 */
type Row = [text: string, icon: string, path: string]

/**
 * The ending 0 is the plain icon and 1 the selected one: `tabbar` and `f` give
 * "/static/images/tabbar/f0.png" and "f1.png".
 */
const icons = (folder: string, name: string) => ({
  iconPath: `/static/images/${folder}/${name}0.png`,
  selectedIconPath: `/static/images/${folder}/${name}1.png`,
})

/** The screens of a zone stand between the first and the last tab of the mall. */
const withHomeAndMine = (middle: Row[]): Row[] => [
  ['首页', 'index', 'tabbar/index'],
  ...middle,
  ['我的', 'mine', 'tabbar/mine'],
]

/**
 * The start of a path picks the field: "tabbar/index" becomes the `pagePath`
 * "/pages/tabbar/index", but "fshop/index" the `navPath` "/pages/fshop/index". An entry gets one
 * of the two, never both.
 */
const mainBar = (...middle: Row[]): TabBarItem[] =>
  withHomeAndMine(middle).map(([text, icon, path]) => ({
    ...icons('tabbar', icon),
    text,
    [path.startsWith('tabbar/') ? 'pagePath' : 'navPath']: `/pages/${path}`,
  }))

/**
 * Unlike `mainBar`, puts each path into `pagePath` as it stands, such as "pingou/index", whether
 * or not it is a tab screen. Home and mine take their icons from `folder` too, so a new folder
 * needs index and mine pictures of its own.
 */
const zoneBar = (folder: string, colours: Partial<TabBarItem>, ...middle: Row[]): TabBarItem[] =>
  withHomeAndMine(middle).map(([text, icon, pagePath]) => ({
    ...icons(folder, icon),
    text,
    pagePath,
    ...colours,
  }))

const themed = { textColor: '#616163', selectedTextColor: '#FDA05A' }

/**
 * The store spreads these bars into its state, so each key here is also a field of the store and
 * must differ from the store's other names, which are written later and would win. Each bar has
 * five entries: its three rows between home and mine.
 */
export const tabbars = {
  tabbar: mainBar(
    ['拼购', 'pingou', 'pingou/index'],
    ['F商城', 'f', 'fshop/index'],
    ['dezo', 'huigou', 'huigou/index'],
  ),
  points_tabbar: mainBar(
    ['全部商品', 'sort', 'pointsmall/goods/all'],
    ['兑换区', 'shop', 'pointsmall/index'],
    ['我的订单', 'order', 'pointsmall/order/list'],
  ),
  bid_tabbar: mainBar(['订单', 'order', 'bid/order'], ['摘挂', 'bid', 'bid/bid'], ['出售', 'sale', 'bid/sale']),
  collect_tabbar: mainBar(
    ['团购订单', 'order', 'collect/order/list'],
    ['团购', 'collect', 'collect/index'],
    ['商品订单', 'bag', 'collect/points/list'],
  ),
  eshop_tabbar: mainBar(
    ['渠道', 'collect', 'eshop/team'],
    ['E购', 'eshop', 'eshop/index'],
    ['订单', 'order', 'eshop/order/index'],
  ),
  last_tabbar: zoneBar(
    'lasttab',
    {},
    ['拼购', 'pingou', 'pingou/index'],
    ['E购', 'eshop', 'eshop/index'],
    ['A仓单', 'acdan', 'acdan/index'],
  ),
  pingou_tabbar: zoneBar(
    'pingou/tabbar',
    themed,
    ['参与', 'team', 'pingou/team/index'],
    ['拼购', 'pingou', 'pingou/index'],
    ['订单', 'order', 'pingou/order/index'],
  ),
  pinxuan_tabbar: zoneBar(
    'pinxuan/tabbar',
    themed,
    ['我的出售', 'sale', 'pinxuan/sale/index'],
    ['品宣商城', 'pinxuan', 'pinxuan/index'],
    ['我的订单', 'order', 'pinxuan/order/index'],
  ),
  huigou_tabbar: zoneBar(
    'huigou/tabbar',
    themed,
    ['商品分类', 'sort', 'huigou/goods/sort'],
    ['dezo', 'huigou', 'huigou/index'],
    ['我的订单', 'order', 'huigou/order/index'],
  ),
  fshop_tabbar: zoneBar(
    'fshop/tabbar',
    themed,
    ['仓单价位', 'price', 'fshop/cdprice/index'],
    ['F商城', 'fshop', 'fshop/index'],
    ['我的订单', 'order', 'fshop/order/index'],
  ),
}
