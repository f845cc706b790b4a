/*
 * Turns an initial price and the dated prices after it into the options of a line chart. Axis,
 * line and tooltip all read one array with the initial price at its head, so an index means the
 * same point in each.
 */
import type { Amount } from '@/app/values'

export interface PricePoint {
  date?: string
  price?: Amount
}

const accent = '#F36A06'
const axisLabel = { color: '#000', fontSize: 14 }

/** The line of the unit price, from the initial price on. */
export function priceChart(initialPrice: Amount, prices: PricePoint[]) {
  // An empty initial price counts as 0, so the line has at least one point even without later
  // prices.
  const points = [{ date: '初始价', price: initialPrice || 0 }, ...prices]

  // The tooltip is triggered by the axis and so gets a list with an entry for each series; there
  // is one series, so the first entry is enough.
  function tooltipText([touched]: { dataIndex: number }[]) {
    const { date = '', price = '' } = points[touched!.dataIndex]!
    // Index 0 is the initial price. With 12 at first and 13 on 05-01, index 1 gives "05-01 A仓单"
    // and, below it, "单价：￥13".
    return touched!.dataIndex ? `${date} A仓单\n单价：￥${price}` : `初始价：￥${price}`
  }

  return {
    grid: {
      top: '9%',
      left: '5%',
      right: '5%',
      bottom: '6%',
      outerBoundsMode: 'same',
      outerBoundsContain: 'axisLabel',
    },
    xAxis: {
      type: 'category',
      data: points.map(({ date = '' }) => `${date}`),
      boundaryGap: false,
      axisTick: { show: true, inside: true },
      axisLine: { lineStyle: { color: '#ddd' } },
      axisLabel,
    },
    yAxis: {
      type: 'value',
      scale: true,
      axisLine: { show: false },
      axisTick: { show: false },
      splitLine: { lineStyle: { color: '#f2f2f2' } },
      axisLabel,
    },
    tooltip: {
      trigger: 'axis',
      // Drawn as text, not as HTML: the dates come from the server.
      renderMode: 'richText',
      position: ['50%', '50%'],
      padding: 8,
      axisPointer: { type: 'line', lineStyle: { type: 'dashed', width: 1, color: accent } },
      formatter: tooltipText,
    },
    series: [
      {
        type: 'line',
        data: points.map(({ price }) => price),
        symbol: 'circle',
        symbolSize: 10,
        lineStyle: { width: 3, color: accent },
        itemStyle: { color: accent, borderColor: '#fff', borderWidth: 3 },
        areaStyle: {
          opacity: 0.2,
          color: {
            type: 'linear',
            x: 0,
            y: 0,
            x2: 0,
            y2: 1,
            colorStops: [
              { offset: 0, color: accent },
              { offset: 1, color: '#F6F6F6' },
            ],
          },
        },
      },
    ],
  }
}
