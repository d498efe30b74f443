import { brandImages } from '../../core/environment/brandImages'
import { $color } from '../../core/theme/color'
import { $env } from '../../core/environment/env'
import { bandScale } from '../scales/bandScale'
import { setAttributes, svgElement } from './svg'

/** Class of a chart's layer. */
const joinChartClass = (chartId: string, layer: string) => `${chartId}-${layer}`

/** The pointer is on the plot, whatever is drawn there: to look for it in large paths takes time. */
const untouchable = { 'pointer-events': 'none' }

/**
 * The surface of a chart: one SVG element in which each layer is a group of its own. Drawing a layer again
 * changes the elements that it has; later layers lie above earlier ones.
 */
export class ChartBase {
  /** Pixels of the drawing. */
  width = 0
  height = 0
  /** Column on the left for value labels. */
  scaleWidth = 0
  /** Column on the right. */
  scaleRight = 0
  /** Places for bars across the plot. Without it, as many as there are bars. */
  xCount = 0
  /** Bars in view. Fewer than `xCount` fill the left part of the plot. */
  barCount = 0

  readonly svg: SVGSVGElement
  /** Holds what is cut at the plot's edges. Drawings of the user go here, above the inner group. */
  readonly container: SVGGElement
  private readonly innerSvg: SVGGElement
  private readonly mask = svgElement('rect')
  private readonly background: SVGRectElement
  private readonly logo?: SVGImageElement
  private readonly legends = new Map<string, HTMLElement>()

  constructor(
    readonly host: HTMLElement,
    readonly chartId: string,
    { hasLogo = !$env.isQuelvar } = {},
  ) {
    const maskId = `${chartId}__chart-mask`
    this.svg = svgElement('svg', { class: chartId, 'shape-rendering': 'crispEdges' })
    Object.assign(this.svg.style, { display: 'block', width: '100%', height: '100%', userSelect: 'none' })
    const clipPath = svgElement('clipPath', { id: maskId })
    clipPath.append(this.mask)
    this.container = svgElement('g', {
      class: `${chartId}__container__chart-grid`,
      'clip-path': `url(#${maskId})`,
    })
    this.innerSvg = svgElement('g', { class: `${chartId}__inner__chart-grid`, ...untouchable })
    this.background = svgElement('rect', {
      class: `${chartId}__inner__background-rect`,
      'pointer-events': 'auto',
    })
    this.innerSvg.append(this.background)
    if (hasLogo) {
      this.logo = svgElement('image', { href: brandImages.watermark })
      this.innerSvg.append(this.logo)
    }
    this.container.append(this.innerSvg)
    this.svg.append(clipPath, this.container)
    host.append(this.svg)
  }

  /** The plot from edge to edge, however few bars there are. */
  get plot() {
    const right = this.width - this.scaleRight
    return { left: this.scaleWidth, right, width: Math.max(0, right - this.scaleWidth) }
  }

  /** Width that the bars in view take. */
  resolveWidth(): number {
    return this.plot.width * (this.xCount ? Math.min(1, this.barCount / this.xCount) : 1)
  }

  bands() {
    return bandScale(this.barCount, { left: this.scaleWidth, width: this.resolveWidth() })
  }

  changeViewBox(width: number, height: number) {
    if (width === this.width && height === this.height) return
    Object.assign(this, { width, height })
    if (!this.logo) return
    const logoWidth = Math.min(400, width / 3)
    const logoHeight = (24 * logoWidth) / 125
    setAttributes(this.logo, {
      x: (width - logoWidth) / 2,
      y: (height - logoHeight) / 2 - 30,
      width: logoWidth,
      height: logoHeight,
    })
  }

  /** Cuts the inner layers at the edges of the plot. */
  clip(top: number, bottom: number) {
    const { left, width } = this.plot
    const edges = { x: left, y: top, width, height: Math.max(0, bottom - top) }
    setAttributes(this.mask, edges)
    setAttributes(this.background, { ...edges, fill: $color.foreground })
  }

  /** The group of a layer, made where there is none yet. */
  layer(name: string, isInner = false): SVGGElement {
    const parent = isInner ? this.innerSvg : this.svg
    const className = joinChartClass(this.chartId, name)
    const present = parent.getElementsByClassName(className)[0]
    if (present) return present as SVGGElement
    const group = svgElement('g', { class: className, ...untouchable })
    parent.append(group)
    return group
  }

  /** A row of texts that follow the pointer. It lies on the surface, which so is not drawn again for them. */
  legend(name: string): HTMLElement {
    const present = this.legends.get(name)
    if (present) return present
    const row = document.createElement('div')
    row.className = `chart-legend ${joinChartClass(this.chartId, name)}`
    this.svg.after(row)
    this.legends.set(name, row)
    return row
  }

  remove(layer: string) {
    this.svg.getElementsByClassName(joinChartClass(this.chartId, layer))[0]?.remove()
  }

  /** Removes all layers but the grid. */
  removeAll() {
    this.legends.forEach((row) => row.remove())
    this.legends.clear()
    for (const parent of [this.svg, this.innerSvg])
      for (const child of [...parent.children])
        if (child.localName === 'g' && !child.classList.value.includes('chart-grid')) child.remove()
  }

  destroy() {
    this.removeAll()
    this.svg.remove()
  }
}
