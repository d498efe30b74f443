import { computed, inject, onScopeDispose, provide, watch, type InjectionKey } from 'vue'
import type { BookPick } from '../core/session/busEvents'
import { idOf, type StockName } from '../core/session/stockId'
import { useOptionalStore } from '../core/session/optional'
import type { QuoteRow } from '../net/records/quoteRow'
import type { Size } from './frame/box'
import { chosenStock, newChoice, type StockChoice } from '../quote'
import { stockOfPanel, type WorkspacePanel } from './layout/panel'
import type { Workspace } from './layout/useWorkspace'

interface Surroundings {
  workspace: Workspace
  /** Live, of all stocks that the tab shows, by their ids. */
  quotes: ReadonlyMap<string, QuoteRow>
  /** The panel that the user touched last. */
  activePanel: () => string | undefined
}

/** The panel for what it holds: its stock and settings, and what can be done with them. */
export function createPanel(record: () => WorkspacePanel, { workspace, quotes, activePanel }: Surroundings) {
  const { domId } = record()
  const stock = computed<StockName | undefined>((held) => {
    const own = stockOfPanel(record())
    return own && held && idOf(own) === idOf(held) ? held : own
  })
  const stockId = computed(() => (stock.value ? idOf(stock.value) : ''))
  /** What has come with the layout or with a link is as good as chosen. */
  const brought = computed(() => stock.value && newChoice({ stock: stock.value, isBrought: true }))

  onScopeDispose(() => workspace.leaveChoice(domId))

  const panel = {
    domId,
    group: computed(() => record().groupId),
    options: computed(() => record().options),
    chartType: computed(() => record().sizeOrigin.chartActiveType),
    isActive: computed(() => activePanel() === domId),
    /** The hot keys for orders mean this ticket. */
    isInUse: computed(() => workspace.ticketInUse.value === domId),
    /** Keys and other screens mean its stock. */
    isCurrent: computed(() => (activePanel() ?? workspace.ticketInUse.value) === domId),
    stock,
    /** Empty without a stock. */
    stockId,
    /** Undefined until there is one of this very stock. */
    quote: computed(() => quotes.get(stockId.value)),
    /** What the user has chosen last, here or in a panel that this one follows. */
    choice: computed<StockChoice | undefined>({
      get: () => workspace.choiceFor(domId) ?? brought.value,
      set: (choice) => (choice ? workspace.choose(domId, choice) : workspace.forgetStock(domId)),
    }),
    chooseStock: (row: Partial<QuoteRow> & StockName) => workspace.chooseStock(domId, chosenStock(row)),
    /** He does something here: those that are linked to it turn to its stock, and an order in it goes on. */
    bringStock: (row: Partial<QuoteRow> & StockName) => workspace.chooseStock(domId, chosenStock(row), true),
    focusTicket: () => workspace.focusTicket(domId),
    /** In a ticket: `focus` gives it the keyboard. */
    receiveKeyboard(focus: () => void) {
      workspace.fields.set(domId, focus)
      onScopeDispose(() => workspace.fields.delete(domId))
    },
    takesPick: (pick: BookPick) => workspace.takesPick(domId, pick),
    preferTicket: () => workspace.preferTicket(domId),
    setGroup: (group: number) => workspace.setGroup(domId, group),
    setOptions: (options: WorkspacePanel['options']) => workspace.setOptions(domId, options),
    setSize: (size: Size) => workspace.setSize(domId, size),
    setChartType: (type: number) => workspace.setChartType(domId, type),
    raise: () => workspace.raisePanel(domId),
    close: () => workspace.removePanel(domId),
  }
  provide(KEY, panel)
  return panel
}

type Panel = ReturnType<typeof createPanel>

const KEY: InjectionKey<Panel> = Symbol('panel')

/** The panel in which a component stands. */
export const usePanel = (): Panel => inject(KEY)!

/** The stock that the user reads in the panel, for when he goes on from there by a key or to another screen. */
export function useCurrentStock(headStock: () => string) {
  const { isCurrent } = usePanel()
  const store = useOptionalStore()
  watch(
    () => (isCurrent.value ? headStock() : ''),
    (id) => id && store.UPDATE_OPTIONAL_STOCKID(id),
    { immediate: true },
  )
}
