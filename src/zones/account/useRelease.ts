import { ref } from 'vue'
import { readFile } from '@/app/client'
import { usePage } from '@/app/page'
import { toast } from '@/app/toast'
import { onShow } from '@/runtime/screen'

/** The application's current release, as the server's version file tells it. */
interface Release {
  version?: string
  /** The release notes, line by line. */
  update?: string[]
  /** The Android package. */
  link?: string
  /** Where iPhones install it, and the link to their manual. */
  ios?: string
  read?: string
}

/** Loads the version file, with each show until it has come. One that names no version counts as missing. */
export function useRelease() {
  const release = ref<Release>()
  const { withSpinner } = usePage()

  async function getVersion() {
    const file = await withSpinner(readFile<Release>('/app_upload/version.txt')).catch(() => undefined)
    if (file?.version) release.value = file
    else toast('获取版本信息失败，请稍后再试', 'error')
  }
  onShow(() => release.value || getVersion())

  return release
}
