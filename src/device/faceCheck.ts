declare global {
  interface Window {
    getMetaInfo?(): Record<string, string>
  }
}

const scriptUrl: string | undefined = import.meta.env.VITE_FACE_SCRIPT
let loading: Promise<boolean> | undefined

/** Loads the face-check service's script if the build names one. Resolves to false where it can't be fetched. */
export function loadFaceScript() {
  if (!scriptUrl || window.getMetaInfo) return Promise.resolve(true)
  return (loading ??= new Promise((resolve) => {
    const script = Object.assign(document.createElement('script'), { src: scriptUrl })
    script.onload = () => resolve(true)
    script.onerror = () => {
      script.remove()
      loading = undefined // the next call tries again
      resolve(false)
    }
    document.head.append(script)
  }))
}

/** What the face-check service wants to know of the phone. */
export const getMetaInfo = () => window.getMetaInfo?.()
