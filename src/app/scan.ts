import { scan as scanWithPhone } from '@/device/scanner'
import { networkError, toast } from './toast'

/** Scans a code. The scanner is fetched on first use, so without a network the member gets a toast and no code. */
export const scan = () => scanWithPhone().catch(() => toast(networkError, 'error'))
