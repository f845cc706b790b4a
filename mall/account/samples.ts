import { defineZone } from '../core/index.ts'

const [visitor, unverified, verified] = ['', '13800000001', '13800000002']

export default defineZone({
  samples: {
    'bank/agree': 'id=1',
    'bank/app': { member: unverified },
    'bank/realname': { member: unverified },
    'bank/sign': { member: verified },
    'change/sign': 'id=3',
    'mine/bidapp': { blank: 'always' },
    'pact/web': { storage: { web_link: '/app/triangle/bind' } },
    'user/forget': { member: visitor },
    'user/login': { member: visitor },
    'user/reg': { member: visitor },
  },
})
