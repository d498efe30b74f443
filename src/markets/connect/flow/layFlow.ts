import { bandScale, rangeOf, roundOut, valueScale } from '../../../plot'

export interface ChartSeries {
  key: string
  /** Bars go up and down from the middle, lines have a scale of their own. */
  type: 'bar' | 'line'
  name: string
  color: string
}

export interface DayRow {
  /** "YYYY-MM-DD" */
  date: string
  /** By the key of the series; NaN where there is none. */
  values: Record<string, number>
}

/** What part of the days is in view: `scale` times as wide, moved by so many pixels. */
export interface Zoom {
  scale: number
  shift: number
}

const MARGIN = 12
/** The dates below the plot. */
const AXIS = 22
/** Of the way from one day to the next. */
const DAY_GAP = 0.1

const round = (pixel: number) => Math.round(pixel * 10) / 10

/** Where everything of the chart stands. */
export function layFlow(
  rows: readonly DayRow[],
  series: readonly ChartSeries[],
  { scale, shift }: Zoom,
  { width, height }: { width: number; height: number },
) {
  const plot = { left: MARGIN, right: width - MARGIN, bottom: height - AXIS, middle: (height - AXIS) / 2 }
  const bands = bandScale(
    rows.length,
    { left: plot.left * scale + shift, width: (plot.right - plot.left) * scale },
    DAY_GAP,
  )
  const valuesOf = (all: readonly ChartSeries[]) =>
    all.flatMap(({ key }) => rows.flatMap(({ values }) => values[key] ?? [])).filter(Number.isFinite)

  const bars = series.filter(({ type }) => type === 'bar')
  const largest = Math.max(0, ...valuesOf(bars).map(Math.abs))
  const { max: most } = roundOut({ min: 0, max: largest + Math.floor(largest / 10) })
  const amount = valueScale({ min: -most, max: most }, plot.bottom, 0)
  const barWidth = bands.band / bars.length
  const barPath = (key: string, place: number) =>
    rows
      .map(({ values }, i) => {
        if (!values[key]) return ''
        const x = round(bands.start(i) + place * barWidth)
        return `M${x} ${round(plot.middle)}V${round(amount.y(values[key]))}h${round(barWidth)}V${round(plot.middle)}z`
      })
      .join('')

  const lines = series.filter(({ type }) => type === 'line')
  const levels = valuesOf(lines)
  const { min, max } = rangeOf(levels)
  const room = Math.floor((max - min) / 10)
  const levelRange = roundOut({ min: Math.max(0, min - room), max: max + room })
  const level = valueScale(levelRange, plot.bottom, 0)
  /** Days without a value leave a gap. */
  const linePath = (key: string) =>
    rows
      .map(({ values }, i) => {
        if (!Number.isFinite(values[key])) return ''
        const command = Number.isFinite(rows[i - 1]?.values[key]) ? 'L' : 'M'
        return `${command}${round(bands.centre(i))} ${round(level.y(values[key]!))}`
      })
      .join('')

  return {
    plot,
    bands,
    level,
    bars: bars.map(({ key, color }, place) => ({ key, color, path: barPath(key, place) })),
    lines: lines.map(({ key, color }) => ({ key, color, path: linePath(key) })),
    /** From top to bottom. */
    amounts: bars.length ? [most, 0, -most] : [],
    levels: levels.length ? [levelRange.max, (levelRange.max + levelRange.min) / 2, levelRange.min] : [],
  }
}
