import { shallowRef, watch } from 'vue'
import { onPullDown, usePage } from '@/app/page'
import { isSame, listOf, numberOf } from '@/app/values'
import { usePagedList } from '@/families/lists/usePagedList'
import { useAskAgain } from '@/families/useAskAgain'
import { GroupBuyOpenStatus, type GroupBuyGoodsCard, type GroupBuySession } from './sessions'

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

const isOpen = ({ open_status }: GroupBuySession) => numberOf(open_status) <= GroupBuyOpenStatus.onSale

/** The sessions of the home, the chosen one and its goods. */
export function useSessions() {
  const { fail } = usePage()
  const chosen = shallowRef<GroupBuySession>()

  const sessions = usePagedList<GroupBuySession>('groupbuy.session.get_session_list', () => ({}), {
    ownScroller: true,
    // Only a failed first page leaves the list empty.
    onRefused: (message): void => void (sessions.list.value.length || fail(message, !sessions.unknown.value)),
  })
  const sections = usePagedList<GoodsSection, GoodsByKind>(
    'groupbuy.session.get_session_goods_list',
    () => ({ session_id: chosen.value?.id }),
    { whole: true, rows: sectionsOf, manual: true },
  )

  let goodsLoad = Promise.resolve(true)
  function choose(session?: GroupBuySession) {
    // The former session's goods would open with the new session's id.
    if (session?.id !== chosen.value?.id) sections.clear()
    chosen.value = session
    if (session) goodsLoad = sections.reload()
  }

  const newestOf = (session?: GroupBuySession) => sessions.list.value.find(({ id }) => isSame(id, session?.id))
  let keepsChoice = true
  watch(
    () => sessions.pages.value[0],
    () => {
      // A session whose sale has just ended gives way to the first.
      const former = keepsChoice ? newestOf(chosen.value) : undefined
      choose(former && (isOpen(former) || !isOpen(chosen.value!)) ? former : sessions.list.value[0])
    },
  )
  /** A pull-down begins anew with the first session. */
  async function refresh() {
    keepsChoice = false
    await sessions.refresh()
    keepsChoice = true
  }
  void refresh()
  onPullDown(refresh)

  const loadNextPhase = useAskAgain(
    async () => (await sessions.reload()) && goodsLoad,
    (session: GroupBuySession) => {
      const { open_status, left_time } = newestOf(session) ?? {}
      return { state: open_status, until: left_time }
    },
  )

  return { sessions, chosen, sections, choose, loadNextPhase }
}
