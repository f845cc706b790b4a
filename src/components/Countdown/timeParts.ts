/** "units" is 1天02时03分04秒, "colons" is 26:03:04, "minutes" is 63分04秒. */
export type CountdownFormat = 'units' | 'colons' | 'minutes'

/** The numbers of a time span, each with the text that follows it. Days show when needed. */
export function timeParts(seconds: number, format: CountdownFormat): [digits: string, unit: string][] {
  const pad = (count: number) => String(count).padStart(2, '0')
  if (format === 'minutes')
    return [
      [pad(Math.floor(seconds / 60)), '分'],
      [pad(seconds % 60), '秒'],
    ]
  const days = format === 'colons' ? 0 : Math.floor(seconds / 86_400)
  const hours = Math.floor(seconds / 3600) - days * 24
  const units = format === 'colons' ? [':', ':', ''] : ['时', '分', '秒']
  const clock = [hours, Math.floor(seconds / 60) % 60, seconds % 60].map((count, index): [string, string] => [
    pad(count),
    units[index]!,
  ])
  return days ? [[String(days), '天'], ...clock] : clock
}
