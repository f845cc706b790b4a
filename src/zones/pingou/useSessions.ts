import { shallowRef, watch } from 'vue'
import { onPullDown, usePage } from '@/app/page'
import { isSame, listOf } from '@/app/values'
import { usePagedList } from '@/families/lists/usePagedList'
import { useAskAgain } from '@/runtime/useCountdown'
import type { GroupBuyGoodsCard, GroupBuySession } from './sessions'

/** The lists of a session's goods, in the order of their sections. */
const sectionKinds = [
  { key: 'list', title: '精选拼购', icon: 'fire', subtitles: true },
  { key: 'e_list', title: 'E仓单专区', icon: 'gem' },
  { key: 't_list', title: 'T仓单专区', icon: 'medal' },
  { key: 'expense_list', title: '消费积分专区', icon: 'point-gift' },
]

export type GoodsSection = (typeof sectionKinds)[number] & { goods?: GroupBuyGoodsCard[] }

type GoodsByKind = Record<string, GroupBuyGoodsCard[] | undefined>
const sectionsOf = (reply: GoodsByKind): GoodsSection[] =>
  sectionKinds.map((kind) => ({ ...kind, goods: listOf(reply[kind.key]) })).filter(({ goods }) => goods.length)

/**
 * The sessions of the home, the chosen one and its goods. A reload chooses the first session, unless it only asks again
 * for a phase that is late to begin.
 */
export function useSessions() {
  const { fail } = usePage()
  const chosen = shallowRef<GroupBuySession>()

  const sessions = usePagedList<GroupBuySession>('groupbuy.session.get_session_list', () => ({}), {
    ownScroller: true,
    // Only a failed first page leaves the list empty.
    onRefused: (message): void => void (sessions.list.value.length || fail(message)),
  })
  const sections = usePagedList<GoodsSection, GoodsByKind>(
    'groupbuy.session.get_session_goods_list',
    () => ({ session_id: chosen.value?.id }),
    { whole: true, rows: sectionsOf },
  )

  function choose(session?: GroupBuySession) {
    // The former session's goods would open with the new session's id.
    if (session?.id !== chosen.value?.id) sections.clear()
    chosen.value = session
    if (session) void sections.reload()
  }

  let keepsChoice = false
  watch(
    () => sessions.pages.value[0],
    (firstPage) => {
      const former = keepsChoice && firstPage?.find(({ id }) => isSame(id, chosen.value?.id))
      choose(former || firstPage?.[0])
    },
  )
  function refresh(isAgain = false) {
    keepsChoice = isAgain
    return sessions.refresh()
  }
  void refresh()
  onPullDown(refresh)

  const loadNextPhase = useAskAgain(async (ended: GroupBuySession, isAgain) => {
    await refresh(isAgain)
    return sessions.list.value.some(
      ({ id, left_time, open_status }) =>
        isSame(id, ended.id) && isSame(left_time, ended.left_time) && isSame(open_status, ended.open_status),
    )
  })

  return { sessions, chosen, sections, choose, loadNextPhase }
}
