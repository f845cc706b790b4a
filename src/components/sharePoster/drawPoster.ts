import type { MemberProfile } from '@/app/member'
import { numberOf } from '@/app/values'
import { bypassCache, createCanvas, drawAvatar, drawSquare, loadImage } from './canvas'
import type { PosterInfo } from './sharePoster.vue'
import { fit, wrap } from './texts'

/** Draws the poster of a goods with one of its pictures. Where a picture can't be had, the fault says which. */
export async function drawPoster(goods: string, info: PosterInfo, member: MemberProfile) {
  const [ground, picture, code, face] = await Promise.all([
    load('/static/images/goods/share_bg.png', '获取商品图片异常'),
    load(bypassCache(goods), '获取商品图片异常'),
    load(info.qcimg, '获取商品图片异常'),
    load(member.avatar ? bypassCache(member.avatar) : '/static/images/logo.png', '获取头像异常'),
  ])

  const pen = createCanvas(376, 668)
  const measure = (text: string) => pen.measureText(text).width
  const write = (size: number, colour: string) => {
    pen.font = `${size}px sans-serif`
    pen.fillStyle = colour
  }

  pen.drawImage(ground, 0, 0, 376, 668)
  drawSquare(pen, picture, 56, 158, 264)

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

  drawAvatar(pen, face, 157.5, 55, 60)
  return pen.canvas.toDataURL()
}

const load = (url: string, failure: string) => loadImage(url).catch(() => Promise.reject(new Error(failure)))
