import type { ScreenTable } from '@/runtime/stack'

/** The colour of most pull-down refreshes. */
export const refreshColour = '#FFBB7D'

/** The entry screen has a table of its own, so that it opens before the full table has loaded. */
export const home: ScreenTable = {
  '/pages/tabbar/index': {
    title: '首页',
    layout: () => import('@/pages/tabbar/index.vue'),
    tab: true,
    pull: refreshColour,
    next: [
      'others/index/goods',
      'fshop/index',
      'goods/goods',
      'fshop/goods/goods',
      'goods/search',
      'pingou/index',
      'huigou/index',
      'others/index/sort',
      'user/login',
    ],
  },
}
