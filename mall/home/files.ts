/*
 * Answers the app's update check and package downloads. The version in package.json determines
 * both the reported number and the package names, and a request for any name beginning with
 * `lanhe-` gets a short text sent as binary data.
 */
import { Hono } from 'hono'
import about from '../../package.json' with { type: 'json' }
import { defineZone } from '../core/index.ts'

/** The host's plain files. */
const pages = new Hono()
  .get('/app_upload/version.txt', (c) =>
    c.json({
      version: about.version,
      update: ['首页全新改版，逛起来更顺手', '优化支付流程', '修复已知问题'],
      link: `/app_upload/lanhe-${about.version}.apk`,
      ios: `/app_upload/lanhe-${about.version}.ipa`,
      read: 'notice/app?id=4&title=安装手册',
      force_update: 0,
    }),
  )
  .get('/app_upload/:package{lanhe-.+}', (c) =>
    c.body('样例商城没有真正的安装包', 200, { 'Content-Type': 'application/octet-stream' }),
  )
  .get('/app_upload/coin.txt', (c) => c.json({ credit1: 'LHT', e_credit: 'LHE' }))

export default defineZone({ pages })
