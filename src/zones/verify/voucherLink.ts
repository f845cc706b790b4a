import { withoutBlanks } from '@/app/checks'
import { ScanQRCoode } from '@/app/format'
import { $Request } from '@/app/urls'
import type { Id } from '@/app/values'
import { buildUrl } from '@/runtime/url'

export interface VoucherKey {
  id?: Id
  verifycode?: string
}

/** The text of a voucher's QR code. Nothing in it is encoded: that is how the server and other scanners read it. */
export const writeVoucherLink = ({ id, verifycode }: Required<VoucherKey>) =>
  `${$Request}account.wx_login&back_url=pages/verify/confirm?id=${id}&verifycode=${withoutBlanks(verifycode)}`

export const readVoucherLink = (text: string): VoucherKey => ({
  id: ScanQRCoode(text, 'id'),
  verifycode: ScanQRCoode(text, 'verifycode'),
})

export const confirmationUrl = ({ id = '', verifycode = '' }: VoucherKey) =>
  buildUrl('verify/confirm', { verifycode, id })
