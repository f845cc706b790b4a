import { readdirSync } from 'node:fs'
import { fileURLToPath } from 'node:url'
import { zones } from './zone.ts'

const root = new URL('..', import.meta.url)

/** Finds the zones in their folders, so that a new one is named nowhere else. */
export async function loadZones() {
  const files = readdirSync(root, { recursive: true, encoding: 'utf8' })
    .map((file) => file.replaceAll('\\', '/'))
    .filter((file) => /^(?!core\/).+\/.+(?<!\.test)\.ts$/.test(file))
  for (const file of files.sort()) {
    const { default: zone } = await import(/* @vite-ignore */ fileURLToPath(new URL(file, root)))
    if (zone) zones.set(file, zone)
  }
  return zones
}
