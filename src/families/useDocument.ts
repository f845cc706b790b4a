import { ref } from 'vue'
import { usePage } from '@/app/page'
import { isOn } from '@/app/values'
import { useQuery } from '@/runtime/screen'

/** Registration agreement, privacy policy, notice before an account is cancelled, rules of the listing trade. */
type DocumentType = 'rfdetail' | 'policy' | 'logoff' | 'auctioncontent'

/** One of the server's documents; the empty text where it gives none. */
export function useDocument(type: DocumentType) {
  const html = ref<string>()
  // The error panel's button would lead out of the application that shows this page in a frame.
  const network = isOn(useQuery().isapp) ? 'toast' : 'panel'
  const onRefused = () => (html.value = '')
  void usePage()
    .send<{ list?: string }>('otherdesc', { type }, { report: { refusal: 'silent', network }, onRefused })
    .then((reply) => reply && (html.value = reply.list || ''))
  return html
}
