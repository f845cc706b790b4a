import { version as packageVersion } from '../../package.json'
import { onPhone } from './shell'

export const platform = onPhone('platform', () => {
  const agent = navigator.userAgent
  return /android/i.test(agent) ? 'android' : /iphone|ipad/i.test(agent) ? 'ios' : 'other'
})

export const version = onPhone('version', () => packageVersion)

export const statusBarHeight = onPhone('statusBarHeight', () => {
  const bar = document.createElement('div')
  bar.style.cssText = 'position: fixed; height: env(safe-area-inset-top)'
  document.body.append(bar)
  const height = bar.offsetHeight
  bar.remove()
  return height
})

export const askForCamera = onPhone('askForCamera', async () => {
  if ((await cameraPermission()) === 'granted') return 'granted'
  try {
    await tryCamera()
  } catch (error) {
    // A phone without a camera has refused nothing; whoever needs the camera will find none.
    if ((error as Error).name === 'NotAllowedError')
      return (await cameraPermission()) === 'denied' ? 'refused for good' : 'refused'
  }
  return 'granted'
})

const cameraPermission = async () =>
  (await navigator.permissions?.query({ name: 'camera' as PermissionName }).catch(() => undefined))?.state

/** Opens the camera for a moment; fails where the page can't have it. */
export async function tryCamera() {
  const camera = await navigator.mediaDevices.getUserMedia({ video: true })
  for (const track of camera.getTracks()) track.stop()
}

export const openSettings = onPhone('openSettings', () => false)
