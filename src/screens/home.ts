import type { Table } from '@/runtime/stack'

/** The colour of most pull-down refreshes. */
export const refreshed = '#FFBB7D'

/** The entry screen. It stands apart from the others, so that it opens before their table has come. */
export const home: Table = {
  '/pages/tabbar/index': {
    title: '首页',
    layout: () => import('@/pages/tabbar/index.vue'),
    tab: true,
    pull: refreshed,
    next: ['others/index/', 'goods/', 'fshop/goods/', 'user/login'],
  },
}
