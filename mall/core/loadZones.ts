import { readdirSync } from 'node:fs'
import { zones } from './zone.ts'

/** Finds the zones in their folders, so that a new one is named nowhere else. */
export async function loadZones() {
  const files = readdirSync(new URL('..', import.meta.url), { recursive: true, encoding: 'utf8' })
    .map((file) => file.replaceAll('\\', '/'))
    .filter((file) => /^(?!core\/).+\/.+(?<!\.test)\.ts$/.test(file))
  for (const file of files.sort()) {
    const { default: zone } = await import(/* @vite-ignore */ `../${file}`)
    if (zone) zones.set(file, zone)
  }
  return zones
}
