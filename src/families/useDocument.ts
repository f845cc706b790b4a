import { ref } from 'vue'
import { usePage } from '@/app/page'

/** Registration agreement, privacy policy, notice before an account is cancelled, rules of the listing trade. */
type DocumentType = 'rfdetail' | 'policy' | 'logoff' | 'auctioncontent'

/** One of the server's documents; the empty text where it gives none. */
export function useDocument(type: DocumentType) {
  const html = ref<string>()
  const { send } = usePage()
  void send<{ list?: string }>('otherdesc', { type }, { report: { refusal: 'silent' } }).then(
    (reply) => (html.value = reply?.list || ''),
  )
  return html
}
