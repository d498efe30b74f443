/** A live chart of any stock and period, with indicators. */
export { default as KlineChart } from './KlineChart.vue'
export type { KlineChartProps } from './klineChartProps'
export { barTime, type KLineBar } from './model/klineBar'
export { chartOptionsPublisher, type ChartRenderOptions } from './chartOptionsPublisher'
export { indicators, mainIndicatorObj, subIndicatorObj, type IndicatorCode } from './indicators/indicators'
