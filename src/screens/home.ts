import type { ScreenTable } from '@/runtime/stack'

/** The colour of most pull-down refreshes. */
export const refreshColour = '#FFBB7D'

/** The entry screen and the two that most often follow it have a table of their own: they don't wait for the full one. */
export const home: ScreenTable = {
  '/pages/tabbar/index': {
    title: '首页',
    layout: () => import('@/pages/tabbar/index.vue'),
    tab: true,
    pull: refreshColour,
    next: [
      'others/index/goods',
      'fshop/index',
      'fshop/goods/goods',
      'goods/goods',
      'goods/search',
      'pingou/index',
      'huigou/index',
      'others/index/sort',
      'user/login',
    ],
  },
  '/pages/others/index/goods': {
    title: '分类商品',
    layout: () => import('@/pages/others/index/goods.vue'),
    pull: refreshColour,
    next: ['goods/goods', 'goods/search'],
  },
  '/pages/fshop/index': {
    title: 'F商城',
    layout: () => import('@/pages/fshop/index.vue'),
    header: { isBack: false },
  },
}
