import { qrPicture } from '@/app/qrPicture'
import { bypassCache, createCanvas, drawAvatar, loadImage } from '@/components/sharePoster/canvas'
import { fit } from '@/components/sharePoster/texts'

interface Invitation {
  background: string
  avatar?: string
  nickname: string
  channelName?: string
  code: string
  link: string
}

const width = 375
const bandHeight = 100
const textWidth = 184

/** Draws the chosen picture with a white band below it that says who invites. Rejects if the picture can't be loaded. */
export async function drawInvitation({ background, avatar, nickname, channelName, code, link }: Invitation) {
  const loadLogo = () => loadImage('/static/images/logo.png')
  const [picture, qr, face] = await Promise.all([
    loadImage(bypassCache(background)),
    loadImage(qrPicture(link, { size: 160, border: 10 })),
    avatar ? loadImage(bypassCache(avatar)).catch(loadLogo) : loadLogo(),
  ])
  const top = Math.round((width * picture.naturalHeight) / picture.naturalWidth)
  // The link is long: at less than three pixels per unit its code would blur.
  const context = createCanvas(width, top + bandHeight, 3)

  function write(text: string, y: number, size: number, color: string, maxWidth?: number) {
    context.font = `${size}px sans-serif`
    context.fillStyle = color
    // A name may end in "…", but a code has to be typed: its letters are narrowed instead.
    const shown = maxWidth ? text : fit(text, textWidth, (part) => context.measureText(part).width)
    context.fillText(shown, 80, top + y, maxWidth)
  }

  context.fillStyle = '#FFFFFF'
  context.fillRect(0, 0, width, top + bandHeight)
  context.drawImage(picture, 0, 0, width, top)
  write(nickname, 38.5, 16, '#000000')
  write(channelName === undefined ? '为您推荐' : `我的${channelName}`, 58.5, 16, '#000000')
  write(`我的邀请码: ${code}`, 78.5, 14, '#666666', 170)
  context.drawImage(qr, 270, top + 4.5, 90, 90)
  drawAvatar(context, face, 10, top + 20.5, 60)
  const file = await new Promise<Blob | null>((resolve) => context.canvas.toBlob(resolve))
  return file && { file, image: context.canvas.toDataURL('image/jpeg') }
}
