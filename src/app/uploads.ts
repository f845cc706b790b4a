import { nextTick } from 'vue'
import { timeoutMs, type Fields } from './client'
import { usePage, usePageState } from './page'
import { shrinkPhoto } from './shrinkPhoto'
import { toast } from './toast'
import { $Upload } from './urls'
import { isSame } from './values'

interface UploadOptions {
  /** Is called with the share that is sent, from 0 to 100. */
  progress?: (percent: number) => void
  signal?: AbortSignal
  /** The toast for an upload that got no reply. */
  networkErrorText?: string
}

const runningByPage = new WeakMap<object, Set<Promise<unknown>>>()

/** The uploads of one screen, whichever of its controls started them. */
export function useUploads() {
  const page = usePageState()
  const { withSpinner, keepMember } = usePage()
  const running = runningByPage.get(page) ?? new Set()
  runningByPage.set(page, running)

  /** Resolves to the picture's file name and URL, or to nothing: then it was aborted, or a toast has said why. */
  function uploadPicture(file: Blob, options: UploadOptions = {}) {
    const request = sendPicture(file, options).finally(() => running.delete(request))
    running.add(request)
    return request
  }

  /**
   * Waits for the running uploads, as a post does for its reply: the member has sent the form and stays to hear of it.
   * Call it before reading the form's pictures. Resolves to false where one of them failed, so that a form is never sent
   * without a picture that the member saw on it.
   */
  async function awaitUploads() {
    if (!running.size) return true
    const uploaded = await keepMember(withSpinner(Promise.all(running)))
    await nextTick() // the controls hand their file names to the form in this tick
    return uploaded.every(Boolean)
  }

  return { uploadPicture, awaitUploads }
}

async function sendPicture(file: Blob, { networkErrorText = '上传失败', ...options }: UploadOptions) {
  const picture = await shrinkPhoto(file, options.signal)
  if (options.signal?.aborted) return
  if (!picture) return toast('无法读取HEIC照片，请换一张', 'error')
  const reply = await upload(picture, options)
  if (options.signal?.aborted) return
  if (isSame(reply?.error, 0)) return { filename: reply!.filename || '', url: reply!.url || '' }
  toast(reply ? reply.msg || '上传失败' : networkErrorText, 'error')
}

interface UploadReply {
  error: number
  filename?: string
  url?: string
  msg?: string
}

/** Resolves to nothing where no usable reply came. */
const upload = (picture: Blob, { progress, signal }: UploadOptions) =>
  new Promise<UploadReply | undefined>((resolve) => {
    const request = new XMLHttpRequest()
    const form = new FormData()
    form.append('file', picture)
    request.open('POST', $Upload)
    request.withCredentials = true
    request.timeout = timeoutMs
    const startedAt = performance.now()
    request.upload.onprogress = ({ loaded, total }) => {
      // The browser counts it from the start, but only an upload that stands still is to end.
      request.timeout = performance.now() - startedAt + timeoutMs
      progress?.(Math.round((loaded / total) * 100) || 0)
    }
    request.onloadend = () => {
      if (request.status === 413) return resolve({ error: 413, msg: '图片太大，请换一张' })
      try {
        resolve(request.status === 200 ? JSON.parse(request.responseText) : undefined)
      } catch {
        resolve(undefined)
      }
    }
    signal?.addEventListener('abort', () => request.abort())
    request.send(form)
  })

/** Returns a function that sends a signature. It resolves to the URL, or to nothing: then a toast has said why. */
export function useSignatureUpload() {
  const { submit } = usePage()
  return async function uploadSignature(route: string, fields: Fields) {
    const fail = () => toast('签名上传失败', 'error')
    const reply = await submit<{ image_url?: string }>(route, fields, {
      repeatable: true,
      idempotent: true,
      onRefused: (reason) => reason || fail(),
    })
    if (reply && !reply.image_url) fail()
    return reply?.image_url
  }
}
