import { isOn, isSame, numberOf, type Amount, type Code, type Flag, type Id } from '@/app/values'

/** A session's `status_type`. Without pre-orders, the first two both mean that it has not started. */
export const SessionStatus = { waiting: 1, preordering: 2, running: 3, ended: 4 } as const
const { waiting, preordering, running, ended } = SessionStatus

export interface ListingSession {
  id: Id
  /** 5 is the delivery session. */
  number?: Code
  title?: string
  buy_time?: string
  sub_time?: string
  status_type?: Code
  /** The member has pre-ordered. */
  sub_status?: Flag
  /** Seconds until the status changes. */
  lefttime?: Amount
}

/** For `useAskAgain`. */
export const phaseOf = ({ status_type, lefttime }: Partial<ListingSession> = {}) => ({
  state: status_type,
  seconds: lefttime,
})

/** What the row of a session shows: the label of its countdown, and its button. A button without an action is disabled. */
export interface SessionState {
  countdown?: string
  button: string
  action?: 'enter' | 'preorder'
}

/** The replacement-fund sessions, and the ordinary ones without and with pre-orders. */
export type SessionKind = 'fund' | 'open' | 'preorder'

const states: Record<SessionKind | 'preordered', Record<number, SessionState>> = {
  fund: {
    [waiting]: { countdown: '距离摘挂开始', button: '摘挂未开始' },
    [preordering]: { countdown: '距离摘挂开始', button: '摘挂未开始' },
    [running]: { countdown: '距离摘挂结束', button: '立即摘挂', action: 'enter' },
    [ended]: { button: '摘挂结束' },
  },
  open: {
    [waiting]: { countdown: '距离摘挂开始', button: '未开始' },
    [preordering]: { countdown: '距离摘挂开始', button: '未开始' },
    [running]: { countdown: '距离摘挂结束', button: '进行中', action: 'enter' },
    [ended]: { button: '已结束' },
  },
  preorder: {
    [waiting]: { countdown: '距离预购开始', button: '立即预购' },
    [preordering]: { countdown: '距离预购结束', button: '立即预购', action: 'preorder' },
    [running]: { countdown: '距离摘挂结束', button: '未预购' },
    [ended]: { button: '已结束' },
  },
  preordered: {
    [waiting]: { countdown: '距离预购开始', button: '立即预购' },
    [preordering]: { countdown: '距离预购结束', button: '已预购' },
    [running]: { countdown: '距离摘挂结束', button: '进行中', action: 'enter' },
    [ended]: { button: '已结束' },
  },
}

/** Nothing for a status that the client doesn't know. */
export const stateOf = (session: ListingSession, kind: SessionKind): SessionState | undefined =>
  states[kind === 'preorder' && isOn(session.sub_status) ? 'preordered' : kind][numberOf(session.status_type)]

/** The one session that a member who owes a delivery may enter, and why not now, if so. */
export function deliverySession(sessions: ListingSession[], kind: SessionKind): { id: Id; refusal?: string } {
  const session = [...sessions].reverse().find(({ number }) => isSame(number, 5))
  if (!session) return { id: '', refusal: '交割场还未开始' }
  const { id } = session
  const status = numberOf(session.status_type)
  if (status === ended) return { id, refusal: '交割场已结束' }
  const isEarly = kind === 'open' && (status === waiting || status === preordering)
  return isEarly ? { id, refusal: '交割场还未开始' } : { id }
}
