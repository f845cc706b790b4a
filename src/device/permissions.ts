import { onPhone } from './shell'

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
