/*
 * Answers what the page runs on: system, chat app, version and status bar height. A shell's own
 * answer goes first, except for the chat app, which is read from the user agent alone.
 */
import { version as packageVersion } from '../../package.json'
import { onPhone } from './shell'

export const platform = onPhone('platform', () => {
  const agent = navigator.userAgent
  return /android/i.test(agent) ? 'android' : /iphone|ipad/i.test(agent) ? 'ios' : 'other'
})

/** Whether the page runs in the chat app. */
export const inChatApp = () => /micromessenger/i.test(navigator.userAgent)

export const version = onPhone('version', () => packageVersion)

export const statusBarHeight = onPhone('statusBarHeight', () => {
  const bar = document.createElement('div')
  // Script can't read the inset directly, so an element takes it as its height and is measured
  // while on the page.
  bar.style.cssText = 'position: fixed; height: env(safe-area-inset-top)'
  document.body.append(bar)
  const height = bar.offsetHeight
  bar.remove()
  return height
})
