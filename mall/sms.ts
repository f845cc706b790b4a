import { randomInt } from 'node:crypto'
import type { Visit } from './visit.ts'

/** Sends a code to a phone. The mall has no phone network: whoever runs it reads the code here. */
export function sendCode({ codes }: Visit, mobile: string, temp: string) {
  const code = String(randomInt(100_000, 1_000_000))
  codes.set(mobile, { temp, code })
  console.log(`短信 → ${mobile}：验证码 ${code}（${temp}）`)
}

/** Whether a code is the newest that was sent to a phone, for this very purpose. It is good for one use. */
export function redeem({ codes }: Visit, mobile: string, temp: string, code?: string) {
  const sent = codes.get(mobile)
  return sent?.temp === temp && sent.code === code && codes.delete(mobile)
}
