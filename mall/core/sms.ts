import { randomInt } from 'node:crypto'
import type { Session } from './session.ts'
import { sessionState } from './state.ts'

/** The newest code on each phone, and the SMS template that it was sent with. */
const codesOf = sessionState(() => new Map<string, { temp: string; code: string }>())

/** The mall has no phone network, so whoever runs it reads the code in the console. */
export function sendCode(session: Session, mobile: string, temp: string) {
  const code = String(randomInt(100_000, 1_000_000))
  codesOf(session).set(mobile, { temp, code })
  console.log(`短信 → ${mobile}：验证码 ${code}（${temp}）`)
}

export const lastCode = (session: Session, mobile: string) => codesOf(session).get(mobile)?.code ?? ''

/** Whether a code is the newest that was sent to a phone, and for this purpose. It is valid once. */
export function redeem(session: Session, mobile: string, temp: string, code?: string) {
  const sent = codesOf(session).get(mobile)
  return sent?.temp === temp && sent.code === code && codesOf(session).delete(mobile)
}
