import { BarChart, LineChart, PieChart } from 'echarts/charts'
import { GridComponent, LegendComponent, ToolboxComponent, TooltipComponent } from 'echarts/components'
import * as core from 'echarts/core'
import { CanvasRenderer } from 'echarts/renderers'

// Only the parts that the client's charts are made of.
core.use([
  BarChart,
  CanvasRenderer,
  GridComponent,
  LegendComponent,
  LineChart,
  PieChart,
  ToolboxComponent,
  TooltipComponent,
])

export const { init } = core
