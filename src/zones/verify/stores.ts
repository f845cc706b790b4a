/*
 * Describes a store that takes vouchers and puts its street line together.
 */
import type { VerifyStore } from '@/app/handover'
import type { Amount } from '@/app/values'

export interface VerifyStoreRow extends VerifyStore {
  logo?: string
  saletime?: string
  detailed?: string
  lat?: Amount
  lng?: Amount
  /** How far it is, in kilometres. */
  juli?: string
}

/**
 * join makes a missing part empty text.
 */
export const streetOf = ({ address, detailed }: VerifyStoreRow) => [address, detailed].join('')
