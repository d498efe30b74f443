import { computed, inject, provide, type ComputedRef, type InjectionKey, type Ref } from 'vue'
import { idOf, type StockName } from '../core/stockId'
import type { QuoteRow } from '../net/quoteRow'
import type { Size } from './frame/box'
import { stockOfPanel, type WorkspacePanel } from './layout/panel'
import type { Workspace } from './layout/useWorkspace'

export interface Sale {
  stockId: string
  amount: number
}

interface Surroundings {
  workspace: Workspace
  /** Live, of all stocks that the tab shows, by their ids. */
  quotes: ReadonlyMap<string, QuoteRow>
  /** The panel that the user touched last. */
  activePanel: () => string | undefined
  /** What of a position is to be sold. */
  sale: Readonly<Ref<Sale | undefined>>
}

/** The panel for what it holds: its stock and settings, and what can be done with them. */
export function createPanel(
  record: () => WorkspacePanel,
  { workspace, quotes, activePanel, sale }: Surroundings,
) {
  const { domId } = record()
  const stock = computed<StockName | undefined>((held) => {
    const own = stockOfPanel(record())
    return own && held && idOf(own) === idOf(held) ? held : own
  })
  const stockId = computed(() => (stock.value ? idOf(stock.value) : ''))

  const panel = {
    domId,
    group: computed(() => record().groupId),
    options: computed(() => record().options),
    chartType: computed(() => record().sizeOrigin.chartActiveType),
    isActive: computed(() => activePanel() === domId),
    sale,
    stock,
    /** Empty without a stock. */
    stockId,
    /** Undefined until there is one of this very stock. */
    quote: computed(() => quotes.get(stockId.value)) as ComputedRef<QuoteRow | undefined>,

    chooseStock: (chosen: StockName) => workspace.chooseStock(domId, chosen),
    forgetStock: () => workspace.forgetStock(domId),
    setGroup: (group: number) => workspace.setGroup(domId, group),
    setOptions: (options: WorkspacePanel['options']) => workspace.setOptions(domId, options),
    setSize: (size: Size, least: number) => workspace.setSize(domId, size, least),
    setChartType: (type: number) => workspace.setChartType(domId, type),
    close: () => workspace.removePanel(domId),
  }
  provide(KEY, panel)
  return panel
}

type Panel = ReturnType<typeof createPanel>

const KEY: InjectionKey<Panel> = Symbol('panel')

/** The panel in which a component stands. */
export const usePanel = (): Panel => inject(KEY)!
