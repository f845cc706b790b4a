import type { MemberProfile } from '@/app/member'
import { numberOf } from '@/app/values'
import type { PosterInfo } from './sharePoster.vue'
import { fit, wrap } from './texts'

/** How sharp the picture is, in pixels for each unit of the drawing. */
const density = 2

/** Draws the poster of a goods with one of its pictures. Where a picture can't be had, the fault says which. */
export async function drawPoster(goods: string, info: PosterInfo, member: MemberProfile) {
  const [ground, picture, code, face] = await Promise.all([
    load('/static/images/goods/share_bg.png', '获取商品图片异常'),
    load(afresh(goods), '获取商品图片异常'),
    load(info.qcimg, '获取商品图片异常'),
    load(member.avatar ? afresh(member.avatar) : '/static/images/logo.png', '获取头像异常'),
  ])

  const canvas = Object.assign(document.createElement('canvas'), { width: 376 * density, height: 668 * density })
  const pen = canvas.getContext('2d')!
  const measure = (text: string) => pen.measureText(text).width
  const write = (size: number, colour: string) => {
    pen.font = `${size}px sans-serif`
    pen.fillStyle = colour
  }
  /** Draws the middle square of a picture. */
  const square = (image: HTMLImageElement, x: number, y: number, size: number) => {
    const { naturalWidth: width, naturalHeight: height } = image
    const side = Math.min(width, height)
    pen.drawImage(image, (width - side) / 2, (height - side) / 2, side, side, x, y, size, size)
  }

  pen.scale(density, density)
  pen.drawImage(ground, 0, 0, 376, 668)
  square(picture, 56, 158, 264)

  write(18, '#000')
  const name = fit(member.nickname || member.mobile || '', 264, measure)
  pen.fillText(name, 188 - measure(name) / 2, 140)

  write(16, '#666')
  const lines = wrap(info.title ?? '', 186, measure)
  for (const [n, line] of lines.entries()) pen.fillText(line, 48, lines.length === 1 ? 566 : 550 + 20 * n)

  write(24, '#E81F1F')
  const price = fit(`抢购价：¥${numberOf(info.seckillprice || info.marketprice)}`, 184, measure)
  // Printed three times, it looks bold.
  for (const [x, y] of [
    [48, 604],
    [48, 603.3],
    [47.3, 604],
  ] as const)
    pen.fillText(price, x, y)

  pen.drawImage(code, 240, 535, 88, 88)

  pen.fillStyle = '#FFFFFF'
  pen.beginPath()
  pen.arc(187.5, 85, 30, 0, 2 * Math.PI)
  pen.fill()
  pen.clip()
  square(face, 157.5, 55, 60)
  return canvas.toDataURL()
}

/** A picture of another host can be drawn only if it was asked for as readable; a copy in the cache may not have been. */
const afresh = (address: string) => `${address}${address.includes('?') ? '&' : '?'}timeStamp=${Date.now()}`

async function load(address: string, failure: string) {
  const image = Object.assign(new Image(), { crossOrigin: 'anonymous', src: address })
  await image.decode().catch(() => {
    throw new Error(failure)
  })
  return image
}
