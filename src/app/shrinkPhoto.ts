/** What most web servers take. */
const maxBytes = 1_000_000
const maxPixels = 1920 * 1440

/** Photos are shrunk one after the other, since each takes up to 200 MB of memory. */
let former: Promise<unknown> = Promise.resolve()

/**
 * Resolves to a smaller JPEG of a large picture, and to the file itself where it can't be drawn, or `signal` aborts. A
 * camera's photo of any size becomes a new JPEG, since its file may tell where it was taken. HEIC that can't be drawn
 * resolves to nothing: few others could see it. Some phones name no type for it.
 */
export async function shrinkPhoto(file: Blob, signal?: AbortSignal) {
  const isHeic = !file.type || /hei[cf]/.test(file.type)
  const isPhoto = isHeic || /jpe?g/.test(file.type)
  if (!isPhoto && (file.size <= maxBytes || file.type === 'image/gif')) return file
  const standIn = isHeic ? undefined : file
  const photo = former.then(() => (signal?.aborted ? file : draw(file, isPhoto).catch(() => standIn)))
  former = photo
  return Promise.race([photo, new Promise<Blob>((resolve) => signal?.addEventListener('abort', () => resolve(file)))])
}

async function draw(file: Blob, isPhoto: boolean) {
  const image = new Image()
  image.src = URL.createObjectURL(file)
  try {
    await new Promise((resolve, reject) => {
      image.onload = resolve // `decode` takes twice the memory
      image.onerror = reject
    })
    const { naturalWidth: width, naturalHeight: height } = image
    // By area, not by side: a long screenshot stays readable.
    const scale = Math.min(1, Math.sqrt(maxPixels / (width * height)))
    const canvas = document.createElement('canvas')
    canvas.width = width * scale
    canvas.height = height * scale
    const context = canvas.getContext('2d')!
    context.fillStyle = '#fff' // a JPEG shows black where a picture is transparent
    context.fillRect(0, 0, canvas.width, canvas.height)
    context.drawImage(image, 0, 0, canvas.width, canvas.height)
    const jpeg = await new Promise<Blob>((resolve, reject) =>
      canvas.toBlob((blob) => (blob ? resolve(blob) : reject()), 'image/jpeg', 0.8),
    )
    // Servers may look at the name's ending.
    return isPhoto || jpeg.size < file.size ? new File([jpeg], 'photo.jpg', { type: jpeg.type }) : file
  } finally {
    URL.revokeObjectURL(image.src)
  }
}
