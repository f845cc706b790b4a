import type { Code, Id } from '@/app/values'

/** An agreement that the member signs by hand. */
export interface SignProtocol {
  id: Id
  name: string
  /** 0: not signed; 1: signed and accepted; 2: rejected, to be signed again. */
  status?: Code
}
