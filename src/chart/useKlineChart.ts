import { useResizeObserver } from '@vueuse/core'
import { onBeforeUnmount, onMounted, shallowRef, watch, type Ref } from 'vue'
import { $bus } from '../core/session/bus'
import { UsSession } from '../core/session/usSession'
import { isTimeSharing, KLineType } from '../net/records/klineTypes'
import { isMainland, type TradingDay } from '../quote'
import { type CrossHandlers, type PointerPosition } from '../plot'
import { chartOptionsPublisher } from './chartOptionsPublisher'
import type { KlineChartProps } from './klineChartProps'
import type { ChartBars } from './model/chartBars'
import { barTime, type KLineBar } from './model/klineBar'
import type { TradeMark } from './model/tradeMarks'
import type { ChartView } from './render/chartView'
import { KlineRenderer } from './render/klineRenderer'
import { openTradeFillsDialog } from './trades/openTradeFillsDialog'

/** What the cross-hair points at, and where the box that tells of it has room. */
export interface Hovered {
  bar: KLineBar
  time: string
  position: PointerPosition
  /** Of the chart and of the columns beside its plot. */
  width: number
  scaleWidth: number
  scaleRight: number
  top: number
}

/** Volumes of mainland stocks are told in lots, nearly always of a hundred shares. */
function lotSizeOf({ stock, stockDetail }: KlineChartProps): number {
  return isMainland(stock.slice(0, 2)) ? stockDetail?.trdUnit || 100 : 1
}

/** What the properties say of the picture. Of the quote row, which changes with each price, that is little. */
function looksOf({ stockDetail, ...props }: KlineChartProps) {
  const { greyFlag, listSector, optionSymbol } = stockDetail ?? {}
  const day: TradingDay = { market: props.stock.slice(0, 2), greyFlag, listSector, optionSymbol }
  return { ...props, day, lotSize: lotSizeOf({ ...props, stockDetail }) }
}

function viewOf(props: KlineChartProps, bars: ChartBars): ChartView {
  const { type, direction, session, list, window, halfDays } = bars
  const { day, ...looks } = looksOf(props)
  return {
    ...looks,
    type,
    direction,
    day: { ...day, session, isHalfDay: type === KLineType.TIME_SHARING && halfDays[0] },
    halfDays,
    bars: list,
    window,
    hasExtendedHours: looks.showTimeSharingTab && session === UsSession.FULL && isTimeSharing(type),
  }
}

/** Draws the bars into an element, once a frame at most, whenever they, the properties or its size change. */
export function useKlineChart(
  box: Readonly<Ref<HTMLElement | null>>,
  props: KlineChartProps & { chartId: string },
  bars: Readonly<Ref<ChartBars>>,
  handlers: Omit<CrossHandlers<KLineBar>, 'onMove' | 'onHide'>,
  tradeMarks: Readonly<Ref<readonly TradeMark[]>> = shallowRef([]),
) {
  const hovered = shallowRef<Hovered>()
  let renderer: KlineRenderer | undefined
  let size = { width: 0, height: 0 }
  let top = 0
  let frame = 0

  function redraw() {
    frame ||= requestAnimationFrame(() => {
      frame = 0
      draw()
    })
  }

  function draw() {
    const { width, height } = size
    if (!renderer || !width || !height) return
    const drawn = renderer.draw({ ...viewOf(props, bars.value), tradeMarks: tradeMarks.value }, width, height)
    top = drawn.startY
    if (drawn.data.length) chartOptionsPublisher.setChartOptions(drawn)
    else chartOptionsPublisher.forget(props.chartId)
  }

  useResizeObserver(box, ([entry]) => {
    const { contentRect } = entry!
    size = { width: Math.floor(contentRect.width), height: Math.floor(contentRect.height) }
    redraw()
  })

  onMounted(() => {
    const crossHandlers: CrossHandlers<KLineBar> = {
      ...handlers,
      onMove(bar, position) {
        const { width, scaleWidth, scaleRight } = renderer!.chart
        hovered.value = {
          bar,
          time: barTime(bar, bars.value.type),
          position,
          width,
          scaleWidth,
          scaleRight,
          top,
        }
      },
      onHide: () => (hovered.value = undefined),
    }
    renderer = new KlineRenderer(box.value!, props.chartId, crossHandlers, openTradeFillsDialog)
    $bus.$on('setting-stock-color', redraw)
  })
  onBeforeUnmount(() => {
    cancelAnimationFrame(frame)
    $bus.$off('setting-stock-color', redraw)
    chartOptionsPublisher.forget(props.chartId)
    renderer?.destroy()
    renderer = undefined
  })
  watch([bars, tradeMarks, () => JSON.stringify(looksOf(props))], redraw)

  return {
    hovered,
    /** How far along the plot a pointer is, from 0 to 1. */
    shareAt(x: number) {
      const { left, width } = renderer!.chart.plot
      return Math.min(1, Math.max(0, (x - left) / width))
    },
    /** From one bar to the next, in pixels. */
    barStep: () => renderer!.chart.bands().step,
    lotSize: () => lotSizeOf(props),
  }
}
