/*
 * Turns down an empty path first, then a phone that drops downloads, before it tries the album and
 * toasts the result.
 */
import { dropsDownloads, savePicture } from '@/device/album'
import { show_err } from './helpers'
import { toast } from './toast'

/** Saves a picture to the phone's album. */
export async function SaveImg(path: string, done = '保存成功') {
  if (!path) return show_err('保存图片不能为空')
  if (dropsDownloads()) return show_err('请长按图片保存')
  if (await savePicture(path)) toast(done, 'success')
  else toast('保存失败,请重试', 'error')
}
