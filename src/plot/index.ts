/**
 * The drawing kit of all charts. A chart is made in four steps:
 *
 * 1. A `ChartBase` is its surface in an element of the page: size, columns for labels, and the places of its bars.
 * 2. Scales turn values into pixels and back.
 * 3. Layers draw lines, bars, labels and a grid onto it. One that is drawn again changes only what differs.
 * 4. A `Crosshair` tells the values at the pointer, without drawing the rest again.
 *
 * The kit knows no stocks: whoever draws brings the numbers, their texts and colours.
 */
export { ChartBase } from './surface/chartBase'
export {
  Crosshair,
  type CrossHandlers,
  type CrossOptions,
  type CrossPane,
  type PointerPosition,
} from './surface/crosshair'

/** Scales: values up and down, bars side by side, and the panes and columns that share the surface. */
export { rangeOf, roundOut, widen, type Range } from './scales/range'
export { valueScale, type ValueScale } from './scales/valueScale'
export { bandScale, barBox, type BandScale } from './scales/bandScale'
export { calcPartHeights, getPartRange, type PaneHeights, type PaneRange } from './scales/panes'
export { dayColumns, evenColumns, type Column } from './scales/columns'
export { calcPriceScaleTicks, type ScaleLabel } from './scales/priceTicks'

/** Layers. Each takes the surface, a name that is its own there, and what to draw. */
export { initLine } from './layers/initLine'
export { initBar } from './layers/initBar'
export { initRowBars } from './layers/initRowBars'
export { initStraightLine } from './layers/initStraightLine'
export { initPoint } from './layers/initPoint'
export { initText, type LegendItem } from './layers/initText'
export { FONT_SIZE } from './layers/initScale'
/** Grid and labels of a large chart, in columns beside the plot. */
export { initGrid } from './layers/initGrid'
export { columnWidth, columnWidthOf, initScale, initTimeScale } from './layers/initScale'
/** The same for a small one, in small letters. */
export { drawFrame, type TimeMark } from './layers/drawFrame'
export { columnFor, drawValueLabels } from './layers/drawValueLabels'

/** For layers of one's own: elements that are made once and touched only where something differs. */
export { matchChildren, parts, setAttributes, setText, svgElement, textWidth } from './surface/svg'

/** A box with the values at the pointer. */
export { default as BarValues, type ValueRow } from './BarValues.vue'
