import { inShell, onPhone } from './shell'
import { inChatApp, platform } from './system'

/** The chat app drops downloads, and so do browsers built on Android's web view: there a long press saves a picture. */
export const dropsDownloads = () => !inShell() && (inChatApp() || /version\/4\.0 chrome/i.test(navigator.userAgent))

export const savePicture = onPhone('savePicture', async (picture) => {
  try {
    const file = await toFile(picture)
    // An iPhone puts downloads among its documents; only its share sheet leads to the album.
    if (platform() === 'ios' && navigator.canShare?.({ files: [file] })) await navigator.share({ files: [file] })
    else download(file)
    return true
  } catch {
    return false
  }
})

async function toFile(picture: string | Blob) {
  const content = typeof picture === 'string' ? await (await fetch(picture)).blob() : picture
  const [kind, format] = content.type.split(/[/+]/)
  if (kind !== 'image') throw new Error('not a picture')
  return new File([content], `${Date.now()}.${format}`, { type: content.type })
}

function download(file: File) {
  const link = document.createElement('a')
  link.href = URL.createObjectURL(file)
  link.download = file.name
  link.click()
  setTimeout(() => URL.revokeObjectURL(link.href), 60_000)
}

export const pickPictures = onPhone('pickPictures', (count = 1) => {
  const input = document.createElement('input')
  input.type = 'file'
  // Since Android 14, Chrome offers the camera only where another type follows. A web view may not know this one.
  input.accept = /Android.*Gecko\) Chrome/.test(navigator.userAgent) ? 'image/*,android/allowCamera' : 'image/*'
  input.multiple = count > 1
  input.hidden = true
  document.body.append(input) // some browsers forget a picker that is not on the page
  return new Promise((resolve) => {
    const done = () => {
      input.remove()
      resolve([...input.files!].filter(({ type }) => !type || type.startsWith('image/')).slice(0, count))
    }
    input.onchange = input.oncancel = done
    input.click()
  })
})
