import { computed, reactive, ref, shallowRef, watch } from 'vue'
import { idOf, type StockName } from '../../core/stockId'
import { $t } from '../../core/texts'
import { useLayout, type LayoutSurroundings } from '../../net/useLayout'
import type { StockChoice } from '../../quote'
import { $message } from '../../ui/toast'
import type { Box, Size } from '../frame/box'
import { addedPanel, defaultPanels, DEFAULT_TAB } from './catalogue'
import { changedBy, followersOf, joinGroup, putStock, stockOfGroup } from './links'
import {
  ALL_GROUPS,
  boxOf,
  isOnTop,
  layerOf,
  place,
  raise,
  readPanels,
  stockOfPanel,
  type ChosenStock,
  type PanelLayout,
  type PanelOptions,
  type WorkspacePanel,
} from './panel'
import { copyOf, defaultTabs, newTab, readTabs, rename, type WorkspaceTab } from './tabs'

const onFailedSave = () =>
  $message($t(['界面布局保存失败', '界面佈局保存失敗', 'The layout could not be saved']))
const onFailedLoad = () =>
  $message(
    $t([
      '您的界面布局暂时无法加载，稍后将自动恢复',
      '您的界面佈局暫時無法加載，稍後將自動恢復',
      'Your layout cannot be loaded now. It will come back by itself.',
    ]),
  )

/** With which quantity or price the user wants to trade the stock that the ticket `domId` has just got. */
export interface Wish {
  domId: string
  amount?: number
  price?: string
}

/** The user has chosen a stock or touched a panel. */
const BY_THE_WAY = { isByTheWay: true }

interface Desk {
  tabs: WorkspaceTab[]
  panels: PanelLayout
}

/** The user's workspace: tabs full of panels, on every machine the same. */
export function useWorkspace(surroundings?: LayoutSurroundings) {
  const desk = useLayout<Desk>(
    {
      name: 'CUSTOMIZE_CONFIG_LIST',
      parts: {
        // Read first: a tab that another machine adds meanwhile must not come without its panels.
        tabs: { type: 2, parse: readTabs, begin: defaultTabs },
        panels: { type: 1, parse: readPanels, begin: defaultPanels },
      },
      onFailedSave,
    },
    surroundings,
  )

  /** Until then nothing can be changed. */
  const isReady = computed(() => !!desk.layout.value)
  const tabs = computed(() => desk.layout.value?.tabs ?? [])
  const chosenTab = ref('')
  const currentTab = computed({
    get: () => (tabs.value.find(({ key }) => key === chosenTab.value) ?? tabs.value[0])?.key ?? '',
    set: (key) => (chosenTab.value = key),
  })
  const panelsOf = (tabKey: string) => desk.layout.value?.panels[tabKey] ?? []
  const panels = computed(() => panelsOf(currentTab.value))

  /** Panels that lie where they were put at first. The next one lies beside them. */
  const untouched = new Set<string>()
  /** What was chosen last in each tab. */
  const lastChoices = new Map<string, StockName>()
  /** What was known of the chosen stocks, by their ids, before there was a quote. */
  const known = new Map<string, ChosenStock>()
  /** Until its ticket has taken it. */
  const wish = shallowRef<Wish>()
  /** What a panel shows that is linked to all groups of a tab. */
  const linkedStock = (tabKey = currentTab.value) =>
    stockOfGroup(panelsOf(tabKey), ALL_GROUPS) ?? lastChoices.get(tabKey)

  const isTicket = ({ moduleKey }: WorkspacePanel) => moduleKey === 'stock-trade'
  /** That which the user chose last lies above the others, also when he comes back to the tab, and comes first. */
  const tickets = () => panels.value.filter(isTicket).sort((one, other) => layerOf(other) - layerOf(one))
  /** The hot keys mean this one. */
  const ticketInUse = computed(() => tickets()[0]?.domId)
  /** With a stock the user chooses the ticket into which it goes. */
  function followChoice(chooser: WorkspacePanel) {
    const followers = followersOf(panels.value, chooser)
    const reached = tickets().find((ticket) => followers.includes(ticket))?.domId
    if (reached && reached !== ticketInUse.value)
      changePanels((panels) => raise(panels, reached, panels.filter(isTicket)), BY_THE_WAY)
  }

  /** Changes the panels of the tab on show. */
  function changePanels(change: (panels: WorkspacePanel[]) => void, options?: { isByTheWay: boolean }) {
    const tabKey = currentTab.value
    desk.change(({ tabs, panels }) => {
      if (tabs.some(({ key }) => key === tabKey)) change((panels[tabKey] ??= []))
    }, options)
  }
  function changePanel(
    domId: string,
    change: (panel: WorkspacePanel, panels: WorkspacePanel[]) => void,
    options?: { isByTheWay: boolean },
  ) {
    changePanels((panels) => {
      const panel = panels.find((panel) => panel.domId === domId)
      if (panel) change(panel, panels)
    }, options)
  }
  const find = (domId: string) => panels.value.find((panel) => panel.domId === domId)

  function putTab({ tabs, panels }: Desk, tab: WorkspaceTab, copied: WorkspacePanel[] = []) {
    if (tabs.some(({ key }) => key === tab.key)) return
    tabs.push({ ...tab })
    panels[tab.key] = structuredClone(copied)
  }
  function showTab(tab: WorkspaceTab, copied?: WorkspacePanel[]) {
    desk.change((desk) => putTab(desk, tab, copied))
    currentTab.value = tab.key
  }

  /** Another screen has sent the user here with a stock. */
  function showStock({ market, symbol }: StockName, isShownBy: (panel: WorkspacePanel) => boolean) {
    lastChoices.set(currentTab.value, { market, symbol })
    const id = idOf({ market, symbol })
    const differs = (panel: WorkspacePanel) => {
      const own = stockOfPanel(panel)
      return isShownBy(panel) && (!own || idOf(own) !== id)
    }
    if (panels.value.some(differs))
      changePanels(
        (panels) => panels.filter(differs).forEach((panel) => putStock(panel, { market, symbol })),
        BY_THE_WAY,
      )
  }

  const isLinked = ({ groupId }: WorkspacePanel) => groupId === ALL_GROUPS

  /** Choices of stocks that are being made in panels, by their ids. */
  const choices = reactive(new Map<string, StockChoice>())
  const followersOfId = (domId: string) => {
    const panel = find(domId)
    return panel ? followersOf(panels.value, panel) : []
  }
  /**
   * For whoever chooses anew: an older choice must not come after his. If his may be an index, which no ticket takes,
   * the older one has come to nothing until he has a stock.
   */
  function endChoices(domId: string, isStock = true) {
    const followers = followersOfId(domId)
    for (const [other, choice] of choices) {
      if (!followersOfId(other).some((panel) => followers.includes(panel))) continue
      if (isStock || choice === 'typed') choices.delete(other)
      else choices.set(other, 'missing')
    }
  }

  watch(isReady, () => desk.isOwn.value || onFailedLoad())
  // The user may have begun an order in the first layout when his own comes in its place.
  watch(desk.isOwn, () => {
    const chosen = lastChoices.get(DEFAULT_TAB)
    if (chosen) showStock(chosen, isLinked)
  })

  return {
    isReady,
    isOwn: desk.isOwn,
    tabs,
    currentTab,
    panels,
    linkedStock,
    known,
    wish,
    tickets,
    ticketInUse,
    load: desk.load,

    addTab: () => showTab(newTab(tabs.value)),
    copyTab(origin: WorkspaceTab) {
      const copy = copyOf(origin, tabs.value)
      const originals: WorkspacePanel[] = JSON.parse(JSON.stringify(panelsOf(origin.key)))
      const copies = originals.map((panel, index) => ({
        ...panel,
        tabKey: copy.key,
        domId: `${copy.key}-${panel.moduleKey}-${index}`,
      }))
      showTab(copy, copies)
    },
    /** The one before it comes in its place. */
    closeTab({ key }: WorkspaceTab) {
      const index = tabs.value.findIndex((tab) => tab.key === key)
      if (currentTab.value === key) currentTab.value = (tabs.value[index - 1] ?? tabs.value[1])?.key ?? ''
      const spare = newTab([])
      desk.change((desk) => {
        desk.tabs = desk.tabs.filter((tab) => tab.key !== key)
        delete desk.panels[key]
        if (!desk.tabs.length) putTab(desk, spare)
      })
    },
    renameTab: ({ key }: WorkspaceTab, label: string) =>
      desk.change(({ tabs }) => {
        const tab = tabs.find((tab) => tab.key === key)
        if (tab) rename(tab, label)
      }),
    moveTab({ key }: WorkspaceTab, to: number) {
      const next = tabs.value.filter((tab) => tab.key !== key)[to]?.key
      desk.change(({ tabs }) => {
        const from = tabs.findIndex((tab) => tab.key === key)
        if (from < 0) return
        const [tab] = tabs.splice(from, 1)
        const place = tabs.findIndex((tab) => tab.key === next)
        tabs.splice(place < 0 ? tabs.length : place, 0, tab!)
      })
    },
    /** To the layout for beginners. What is linked goes on to show its stock. */
    reset() {
      const stock = linkedStock(DEFAULT_TAB)
      desk.reset()
      untouched.clear()
      currentTab.value = DEFAULT_TAB
      if (stock) showStock(stock, isLinked)
    },

    /** `key`: its name in the catalogue. Returns that of the panel. */
    addPanel(key: string, area: Size, stock?: StockName): string | undefined {
      const before = panels.value.filter(({ domId }) => untouched.has(domId)).length
      const tabKey = currentTab.value
      const added = addedPanel(panels.value, { key, tabKey, area, before })
      if (!added) return
      if (added.groupId === ALL_GROUPS) putStock(added, linkedStock() ?? stock)
      untouched.add(added.domId)
      changePanels((panels) => {
        if (!panels.some(({ domId }) => domId === added.domId)) panels.push(structuredClone(added))
      })
      return added.domId
    },
    removePanel: (domId: string) =>
      changePanels((panels) => {
        const index = panels.findIndex((panel) => panel.domId === domId)
        if (index >= 0) panels.splice(index, 1)
      }),
    /** The user has touched it. */
    raisePanel(domId: string) {
      if (!isOnTop(panels.value, domId)) changePanels((panels) => raise(panels, domId), BY_THE_WAY)
    },
    placePanel(domId: string, box: Box) {
      untouched.delete(domId)
      changePanel(domId, (panel) => place(panel, box))
    },
    /** `least`: width below which the user cannot bring it from now on. */
    setSize: (domId: string, size: Size, least: number) =>
      changePanel(domId, (panel) => {
        panel.sizeOrigin.minSize.width = least
        place(panel, { ...boxOf(panel), ...size })
      }),
    setOptions: (domId: string, options: PanelOptions) =>
      changePanel(domId, (panel) => Object.assign(panel.options, options)),
    setChartType: (domId: string, type: number) =>
      changePanel(domId, ({ sizeOrigin }) => (sizeOrigin.chartActiveType = type)),
    setGroup(domId: string, groupId: number) {
      const linked = groupId === ALL_GROUPS ? linkedStock() : undefined
      if (find(domId)?.groupId !== groupId)
        changePanel(domId, (panel, panels) => joinGroup(panels, panel, groupId, linked))
    },

    choiceIn: (domId: string) => choices.get(domId),
    setChoice(domId: string, choice: StockChoice | undefined) {
      const chooser = find(domId)
      if (choice === 'searched') endChoices(domId, !!chooser && isTicket(chooser))
      if (choice) choices.set(domId, choice)
      else choices.delete(domId)
    },
    /** That which the panel will follow, wherever it is being made. */
    choiceFor(domId: string): StockChoice | undefined {
      const coming = [...choices]
        .filter(([chooser]) => followersOfId(chooser).some((panel) => panel.domId === domId))
        .map(([, choice]) => choice)
      return (['searched', 'missing', 'typed'] as const).find((choice) => coming.includes(choice))
    },
    /** A stock was chosen in a panel. Those that are linked to it show it too. */
    chooseStock(domId: string, chosen: ChosenStock) {
      const stock = { market: chosen.market, symbol: chosen.symbol }
      known.set(idOf(stock), chosen)
      lastChoices.set(currentTab.value, stock)
      const chooser = find(domId)
      if (chooser && chosen.isTradable !== false) {
        endChoices(domId)
        followChoice(chooser)
      }
      if (!chooser || !changedBy(panels.value, chooser, stock).length) return
      changePanel(
        domId,
        (panel, panels) => {
          for (const changed of changedBy(panels, panel, stock)) putStock(changed, stock)
        },
        BY_THE_WAY,
      )
    },
    /** The panel alone has no stock any more. */
    forgetStock: (domId: string) => changePanel(domId, (panel) => putStock(panel, undefined), BY_THE_WAY),
    showStock,
  }
}

export type Workspace = ReturnType<typeof useWorkspace>
