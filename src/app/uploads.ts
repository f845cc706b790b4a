import { upload } from './client'
import { toast } from './toast'
import { isSame } from './values'

/**
 * Sends a picture and gives the name that the server keeps it under, or nothing: then the upload was called off, or the
 * member has been told that it failed.
 */
export async function uploadPicture(file: Blob, way: Parameters<typeof upload>[1] = {}) {
  const reply = await upload(file, way).catch(() => undefined)
  if (way.signal?.aborted) return
  if (isSame(reply?.error, 0)) return reply!.filename ?? ''
  void toast(reply?.msg || '上传失败', 'error')
}
