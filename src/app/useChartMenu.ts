import { onBeforeUnmount } from 'vue'
import { $bus } from '../core/session/bus'
import type { BusEvents } from '../core/session/busEvents'
import { createSelfStockMenuItem } from '../selfstocks'
import { optionTradeItems } from '../trade'
import { showPopMenu } from '../ui/menus/popMenu'

/** The menu of a chart. It opens here, as the watch list shows charts itself. */
export function useChartMenu() {
  const open = ({ stock, ...place }: BusEvents['chart-menu']) =>
    showPopMenu({
      ...place,
      list: [
        ...(stock.market === 'usoption' ? optionTradeItems(`usoption${stock.symbol}`) : []),
        createSelfStockMenuItem(stock),
      ],
    })
  onBeforeUnmount($bus.$on('chart-menu', open))
}
