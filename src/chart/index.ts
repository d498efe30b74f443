/** A live chart of any stock and period, with indicators; alone, or with all that the user can choose about it. */
export { default as KlineChart } from './KlineChart.vue'
export { default as StockChart } from './panel/StockChart.vue'
export { nextOf } from './panel/choices'
export { mainIndicatorObj, subIndicatorObj } from './indicators/indicators'
/** Small charts that fill an element of any screen and follow their stock by themselves. */
export { TimeshareChart } from './small/timeshareChart'
export { FiveDayTimeshareChart } from './small/fiveDayTimeshareChart'
export { KLineMiniChart, type KLineMiniChartOptions } from './small/kLineMiniChart'
