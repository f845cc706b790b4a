import { $BaseUrl, webBuild } from '@/app/urls'
import type { PageMessage } from '@/components/WebFrame/WebFrame.vue'
import { buildUrl } from '@/runtime/url'

/** The URL of a map page of the web build. */
export const mapPageUrl = (path: string, query: Record<string, string | number>) =>
  `${$BaseUrl}${webBuild}&#${buildUrl(path, { ...query, timeStamp: Date.now() })}`

/** Sends a message to the screen whose frame shows this page. The installed application's origin is not known here. */
export const postToHost = (message: PageMessage) => parent.postMessage(JSON.parse(JSON.stringify([message])), '*')
