import { dateFormat } from '../../../core/texts/dates'
import { selfStockDict } from '../../../core/texts/quoteTexts'
import type { ConnectDirection, FlowSeries } from '../../../net/calls/connectApi'
import { connectTexts as t } from '../connectTexts'
import type { ChartSeries, DayRow } from './layFlow'

interface Direction {
  title: string
  subtitle: string
  series: ChartSeries[]
  /** In which parts of money the server sends flows. */
  unit: number
  /** As the server numbers the direction when it tells about quotas. */
  quotaType: 1 | 2
}

const BLUE = '#2f79ff'
const CYAN = '#0bc0f1'

/** What flows in each direction: through Shanghai, then through Shenzhen, with the indices of the stocks bought. */
export const directions: Record<ConnectDirection, Direction> = {
  north: {
    title: t.northFlow,
    subtitle: t.stockConnect,
    series: [
      { key: 'HKSCSH', type: 'bar', name: t.shanghai, color: BLUE },
      { key: 'HKSCSZ', type: 'bar', name: t.shenzhen, color: CYAN },
      { key: '000001', type: 'line', name: selfStockDict.SSE, color: CYAN },
      { key: '399001', type: 'line', name: selfStockDict.SZSE, color: BLUE },
    ],
    unit: 100,
    quotaType: 2,
  },
  south: {
    title: t.southFlow,
    subtitle: `${t.throughShanghai}/${t.throughShenzhen}`,
    series: [
      { key: 'SHSCHK', type: 'bar', name: t.throughShanghai, color: BLUE },
      { key: 'SZSCHK', type: 'bar', name: t.throughShenzhen, color: CYAN },
      { key: 'HSI', type: 'line', name: selfStockDict.HSI, color: CYAN },
    ],
    unit: 1000,
    quotaType: 1,
  },
}

const INDEX_UNIT = 100

/**
 * A row for each day on which the first link was open, oldest first. Values are found by their day, for each
 * exchange has holidays of its own.
 */
export function toDayRows(answer: readonly FlowSeries[], { series, unit }: Direction): DayRow[] {
  const byDay = new Map(
    answer.map(({ code, klineList }) => [
      code,
      new Map(klineList.map((point) => [dateFormat(point.time), point])),
    ]),
  )
  const days = [...(byDay.get(series[0]!.key)?.keys() ?? [])].reverse()
  return days.map((date) => {
    const valueOf = ({ key, type }: ChartSeries) => {
      const point = byDay.get(key)?.get(date)
      return type === 'bar' ? (point?.amount ?? NaN) / unit : (point?.price ?? NaN) / INDEX_UNIT
    }
    return { date, values: Object.fromEntries(series.map((one) => [one.key, valueOf(one)])) }
  })
}
