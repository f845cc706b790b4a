/*
 * Registers a menu group for the asset pages and example query strings for pages that need an id
 * to open.
 */
import { defineZone, sampleReleaseId } from '../core/index.ts'

/**
 * The series must agree with the numbers that history.ts passes to `sampleReleases`: 12 for
 * contribution and 4 for fuel.
 */
const release = (series: number) => `id=${sampleReleaseId(3, series, 12)}`

export default defineZone({
  menu: {
    我的资产: {
      T仓单转赠: 'tcangdan/gift/apply',
      燃料兑出: 'fuel/out',
      燃料兑出记录: 'fuel/records/out',
      燃料解仓记录: 'fuel/records/thaw',
      T仓单兑换记录: 'fuel/records/exchange',
    },
  },
  samples: {
    'contribute/detail': release(12),
    'fuel/records/detail': release(4),
    'wallet/detail': 'id=30',
    'wallet/green/unlock': 'id=30',
    'wallet/records': 'id=30',
    'xiaofei/records/detail': { via: ['xiaofei/records/release', '释放单号'] },
  },
})
