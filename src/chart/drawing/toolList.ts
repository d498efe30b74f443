import { shallowReactive } from 'vue'
import { texts } from './texts'

/** Draws one kind of shape. */
export interface Tool {
  /** Shape class and type, as they are stored. */
  name: 'SegmentLine' | 'Arrow' | 'Polygon' | 'Circle'
  type: 'segment' | 'vertical' | 'level' | 'arrow' | 'up' | 'down' | 'triangle' | 'circle' | 'rect'
  icon: string
}

/** Tools that share a button, which shows the one chosen last. */
export interface ToolGroup {
  shown: Tool
  readonly children: readonly Tool[]
}

const group = (...children: [Tool, ...Tool[]]): ToolGroup => shallowReactive({ shown: children[0], children })

/** The buttons of every palette in the window. */
export const toolList: readonly ToolGroup[] = [
  group(
    { name: 'SegmentLine', type: 'segment', icon: 'icontype-segment' },
    { name: 'SegmentLine', type: 'vertical', icon: 'icontype-segment-vertical' },
    { name: 'SegmentLine', type: 'level', icon: 'icontype-segment-level' },
  ),
  group(
    { name: 'Arrow', type: 'arrow', icon: 'icontype-arrow' },
    { name: 'Arrow', type: 'up', icon: 'icontype-arrow-up' },
    { name: 'Arrow', type: 'down', icon: 'icontype-arrow-down' },
  ),
  group(
    { name: 'Polygon', type: 'triangle', icon: 'icontype-polygon-triangle' },
    { name: 'Circle', type: 'circle', icon: 'icontype-polygon-circle' },
    { name: 'Polygon', type: 'rect', icon: 'icontype-polygon-rect' },
  ),
]

export const toolText = ({ type }: Tool) => texts[type]
