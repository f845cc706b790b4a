/** A range of days as the income screen writes it: within one year, the year stands once. */
export function rangeText([start = '', end = '']: string[]) {
  if (!start) return ''
  const year = start.slice(0, 4)
  const monthAndDay = (day: string) => day.slice(5).replace('-', '/')
  return end.startsWith(year) ? `${year}年 ${monthAndDay(start)} 至 ${monthAndDay(end)}` : `${start}至${end}`
}
