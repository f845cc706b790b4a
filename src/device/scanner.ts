import { onPhone, type Scanned } from './shell'

let running: Promise<Scanned | undefined> | undefined

/** The scanner's code is fetched when a scan starts. A second tap meanwhile waits for the same scan. */
export const scan = onPhone('scan', () => {
  running ??= import('./scanner/overlay').then(({ openScanner }) => openScanner()).finally(() => (running = undefined))
  return running
})
