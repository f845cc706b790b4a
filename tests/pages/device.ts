import { watchEffect } from 'vue'
import * as album from '@/device/album'
import * as clipboard from '@/device/clipboard'
import * as permissions from '@/device/permissions'
import * as scanner from '@/device/scanner'
import * as storage from '@/device/storage'
import * as system from '@/device/system'
import '@/theme.css'

const functions = { ...album, ...clipboard, ...permissions, ...scanner, ...storage, ...system, watchEffect }

declare global {
  /** The phone's functions within reach of the tests, and of the browser's console. */
  var phone: typeof functions
}

globalThis.phone = functions
