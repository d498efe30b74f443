import { computed, ref, shallowReactive, watch } from 'vue'
import type { BookPick } from '../../core/session/busEvents'
import { idOf, type StockName } from '../../core/session/stockId'
import { $t } from '../../core/texts/texts'
import { useLayout, type LayoutSurroundings } from '../../net/user/useLayout'
import { newChoice, type StockChoice } from '../../quote'
import { $message } from '../../ui/dialogs/toast'
import type { Box, Size } from '../frame/box'
import { addedPanel, defaultPanels, DEFAULT_TAB } from './catalogue'
import {
  followersOf,
  isAlone,
  isLinkedTo,
  joinGroup,
  putStock,
  shownIn,
  stockOfGroup,
  ticketsOf,
} from './links'
import {
  ALL_GROUPS,
  boxOf,
  isOnTop,
  layerOf,
  NO_GROUP,
  place,
  raise,
  readPanels,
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
  /** What a panel shows that is linked to all groups of a tab. */
  const linkedStock = (tabKey = currentTab.value) =>
    stockOfGroup(panelsOf(tabKey), ALL_GROUPS) ?? lastChoices.get(tabKey)

  const tickets = () => ticketsOf(panels.value)
  const ticketInUse = computed(() => tickets()[0]?.domId)
  /**
   * With a stock the user chooses the ticket into which it goes, unless he chooses by leaving for another one: that lies
   * above the chooser by then.
   */
  function followChoice(chooser: WorkspacePanel, { stock, isBrought }: StockChoice) {
    const [inUse] = tickets()
    // A click into a panel of the same stock may be on a price, which an independent ticket takes as well.
    const pick = isBrought && stock && { stockId: idOf(stock), groupOrder: chooser.groupId }
    if (inUse && pick && hears(inUse, pick)) return
    const [reached] = ticketsOf(followersOf(panels.value, chooser))
    if (reached && reached !== inUse && layerOf(inUse!) <= layerOf(chooser)) preferTicket(reached.domId)
  }
  /** The hot keys mean it from now on. It lies above the other tickets, but covers nothing else. */
  const preferTicket = (domId: string) =>
    changePanels((panels) => raise(panels, domId, ticketsOf(panels)), BY_THE_WAY)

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

  const isLinked = ({ groupId }: WorkspacePanel) => groupId === ALL_GROUPS

  /** The user has come with a stock from another screen. */
  function showStock(stock: StockName) {
    lastChoices.set(currentTab.value, stock)
    putStockInto(isLinked, stock)
  }
  function putStockInto(isShownBy: (panel: WorkspacePanel) => boolean, stock: StockName) {
    const differs = (panel: WorkspacePanel) => isShownBy(panel) && shownIn(panel) !== idOf(stock)
    if (panels.value.some(differs))
      changePanels((panels) => panels.filter(differs).forEach((panel) => putStock(panel, stock)), BY_THE_WAY)
  }

  /** What gives the keyboard to a ticket, by its id. */
  const fields = new Map<string, () => void>()

  /** What was chosen last for a panel, by its id, and the stock that it has shown since. */
  const choices = shallowReactive(new Map<string, { choice: StockChoice; shown: string }>())

  /**
   * The user has chosen in a panel, or what he has chosen there is found. Those that are linked to it follow, unless he
   * has made another choice for them since. How he wants to trade it is for this panel alone.
   */
  function choose(domId: string, choice: StockChoice) {
    const chooser = find(domId)
    const isOf = (panel: WorkspacePanel) => choices.get(panel.domId)?.choice.id === choice.id
    if (!chooser || (choices.get(domId)?.choice.id ?? 0) > choice.id) return
    const isFound = isOf(chooser)
    const reached = isFound ? panels.value.filter(isOf) : followersOf(panels.value, chooser)

    const { stock } = choice
    // What is found late must not take the hot keys from the ticket that he has touched since.
    if (!isFound && stock?.isTradable !== false) followChoice(chooser, choice)
    for (const panel of reached)
      choices.set(panel.domId, {
        choice: panel === chooser ? choice : { ...choice, trade: undefined },
        shown: stock ? idOf(stock) : shownIn(panel),
      })
    if (!stock) return
    if (!isAlone(chooser)) lastChoices.set(currentTab.value, stock)
    const ids = reached.map((panel) => panel.domId)
    putStockInto((panel) => ids.includes(panel.domId), stock)
  }

  /** Undefined where the stock of the panel has come with the layout or with a link. */
  function choiceFor(domId: string): StockChoice | undefined {
    const made = choices.get(domId)
    return made?.shown === shownIn(find(domId)) ? made?.choice : undefined
  }
  /** A ticket with the stock takes a price that is clicked in a panel linked to it, or in its own order book. */
  const hears = (ticket: WorkspacePanel, { stockId, groupOrder }: BookPick) =>
    stockOf(ticket.domId) === stockId && (groupOrder === undefined || isLinkedTo(groupOrder, ticket))
  /** That of a ticket: it has none as long as one is searched, or if nothing was found. */
  function stockOf(domId: string): string {
    const choice = choiceFor(domId)
    if (!choice) return shownIn(find(domId))
    return choice.stock ? idOf(choice.stock) : ''
  }

  watch(isReady, () => desk.isOwn.value || onFailedLoad())
  // The user may have begun an order in the first layout when his own comes in its place.
  watch(desk.isOwn, () => {
    const chosen = lastChoices.get(DEFAULT_TAB)
    if (chosen) showStock(chosen)
  })

  return {
    isReady,
    isOwn: desk.isOwn,
    tabs,
    currentTab,
    panels,
    linkedStock,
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
      if (stock) showStock(stock)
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
    /** The user cannot make it narrower from now on. */
    setSize: (domId: string, size: Size) =>
      changePanel(domId, (panel) => {
        panel.sizeOrigin.minSize.width = size.width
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

    /**
     * One ticket takes what is clicked in an order book: the one that was touched last of those with the stock, else of
     * those that turn to it by the same click.
     */
    takesPick(domId: string, pick: BookPick) {
      const taker =
        tickets().find((ticket) => hears(ticket, pick)) ??
        tickets().find(
          (ticket) => ticket.groupId !== NO_GROUP && isLinkedTo(pick.groupOrder ?? ALL_GROUPS, ticket),
        )
      return taker?.domId === domId
    },
    preferTicket,

    choose,
    chooseStock: (domId: string, stock: StockChoice['stock'], isBrought?: boolean) =>
      choose(domId, newChoice({ stock, isBrought })),
    choiceFor,
    /** Its panel has gone from the screen. When it comes back, no figures of then come with it, and no search goes on. */
    leaveChoice(domId: string) {
      const made = choices.get(domId)
      if (!made) return
      const { choice, shown } = made
      choices.set(domId, { choice: { ...choice, trade: undefined, isMissing: !choice.stock }, shown })
    },
    /** The panel alone has no stock any more. */
    forgetStock(domId: string) {
      choices.delete(domId)
      changePanel(domId, (panel) => putStock(panel, undefined), BY_THE_WAY)
    },
    /** From a panel in which he has searched a stock the keyboard goes on to the ticket that has it. */
    focusTicket(domId: string) {
      const chooser = find(domId)
      const [ticket] = chooser ? ticketsOf(followersOf(panels.value, chooser)) : []
      if (ticket) fields.get(ticket.domId)?.()
    },
    fields,
    showStock,
  }
}

export type Workspace = ReturnType<typeof useWorkspace>
