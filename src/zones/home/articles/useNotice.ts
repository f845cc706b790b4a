import { ref } from 'vue'
import { usePage } from '@/app/page'
import type { Amount } from '@/app/values'
import { useQuery } from '@/runtime/screen'

interface NoticeDetail {
  title?: string
  /** A time stamp. */
  createtime?: Amount
  detail?: string
}

/** The notice that the query names: undefined while it loads, and empty where the server gives none. */
export function useNotice() {
  const { id } = useQuery()
  const notice = ref<NoticeDetail>()
  const onRefused = () => (notice.value = {})
  void usePage()
    .send<{ list?: NoticeDetail }>(
      'shop.notice.detail',
      { id },
      { report: { refusal: 'silent', network: 'panel' }, onRefused },
    )
    .then((reply) => reply && (notice.value = reply.list ?? {}))
  return notice
}
