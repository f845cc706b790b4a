import { defineZone, sampleReleaseId } from '../core/index.ts'

const release = (series: number) => `id=${sampleReleaseId(3, series, 12)}`

export default defineZone({
  samples: {
    'contribute/detail': release(12),
    'fuel/records/detail': release(4),
    'wallet/detail': 'id=30',
    'wallet/green/unlock': 'id=30',
    'wallet/records': 'id=30',
    'xiaofei/records/detail': release(14),
  },
})
