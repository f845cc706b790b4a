/*
 * Loads four pictures at once, then paints them and the texts on one canvas, from back to front,
 * and returns it as a data URL. Each `setFont` must come before the `fit`, `wrap` and `measure`
 * calls for its text, since they measure in the context's current font.
 */
import { MobelSet } from '@/app/format'
import type { MemberProfile } from '@/app/member'
import { numberOf } from '@/app/values'
import { bypassCache, createCanvas, drawAvatar, drawSquare, loadImage } from './canvas'
import type { PosterInfo } from './sharePoster.vue'
import { fit, wrap } from './texts'

/** Draws the poster of a goods with one of its pictures. If a picture fails to load, the error's message says which. */
export async function drawPoster(pictureUrl: string, info: PosterInfo, member: MemberProfile) {
  const [background, picture, qrCode, avatar] = await Promise.all([
    load('/static/images/goods/share_bg.png', '获取商品图片异常'),
    load(bypassCache(pictureUrl), '获取商品图片异常'),
    load(info.qcimg, '获取商品图片异常'),
    load(member.avatar ? bypassCache(member.avatar) : '/static/images/logo.png', '获取头像异常'),
  ])

  // Positions below are in units; at the default density of 2 the poster has 752 by 1336 pixels.
  const context = createCanvas(376, 668)
  const measure = (text: string) => context.measureText(text).width
  const setFont = (size: number, colour: string) => {
    context.font = `${size}px sans-serif`
    context.fillStyle = colour
  }

  context.drawImage(background, 0, 0, 376, 668)
  drawSquare(context, picture, 56, 158, 264)

  setFont(18, '#000')
  const name = fit(MobelSet(member.nickname || member.mobile, true), 264, measure)
  // 188 is half of the width of 376, so the name is centred.
  context.fillText(name, 188 - measure(name) / 2, 140)

  setFont(16, '#666')
  const lines = wrap(info.title ?? '', 186, measure)
  // A single line stands at 566, between the 550 and 570 of two lines.
  for (const [n, line] of lines.entries()) context.fillText(line, 48, lines.length === 1 ? 566 : 550 + 20 * n)

  setFont(24, '#E81F1F')
  const price = fit(`抢购价：¥${numberOf(info.seckillprice || info.marketprice)}`, 184, measure)
  // Drawn three times, slightly offset, so that it looks bold.
  for (const [x, y] of [
    [48, 604],
    [48, 603.3],
    [47.3, 604],
  ] as const)
    context.fillText(price, x, y)

  context.drawImage(qrCode, 240, 535, 88, 88)

  drawAvatar(context, avatar, 157.5, 55, 60)
  // This would throw if a picture of another host had been drawn without CORS, which `loadImage`
  // asks for.
  return context.canvas.toDataURL()
}

const load = (url: string, failure: string) => loadImage(url).catch(() => Promise.reject(new Error(failure)))
