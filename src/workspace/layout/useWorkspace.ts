import { computed, ref } from 'vue'
import { idOf, type StockName } from '../../core/stockId'
import { $t } from '../../core/texts'
import { useLayout, type LayoutSurroundings } from '../../net/useLayout'
import { $message } from '../../ui/toast'
import type { Box, Size } from '../frame/box'
import { addedPanel, defaultPanels, DEFAULT_TAB } from './catalogue'
import { changedBy, joinGroup, putStock } from './links'
import {
  ALL_GROUPS,
  boxOf,
  isOnTop,
  place,
  raise,
  readPanels,
  stockOfPanel,
  type PanelLayout,
  type PanelOptions,
  type WorkspacePanel,
} from './panel'
import { copyOf, defaultTabs, newTab, readTabs, rename, type WorkspaceTab } from './tabs'

const onFailedSave = () =>
  $message($t(['界面布局保存失败', '界面佈局保存失敗', 'The layout could not be saved']))

/** The user's workspace: tabs full of panels, on every machine the same. */
export function useWorkspace(surroundings?: LayoutSurroundings) {
  const panelLayout = useLayout<PanelLayout>(
    { type: 1, name: 'CUSTOMIZE_CONFIG_LIST', parse: readPanels, begin: defaultPanels, onFailedSave },
    surroundings,
  )
  const tabList = useLayout<WorkspaceTab[]>(
    { type: 2, name: 'CUSTOMIZE_CONFIG_TABLIST', parse: readTabs, begin: defaultTabs, onFailedSave },
    surroundings,
  )

  /** Until both parts are there, nothing can be changed. */
  const isReady = computed(() => !!panelLayout.layout.value && !!tabList.layout.value)
  const tabs = computed(() => (isReady.value ? tabList.layout.value! : []))
  const chosenTab = ref('')
  const currentTab = computed({
    get: () => (tabs.value.find(({ key }) => key === chosenTab.value) ?? tabs.value[0])?.key ?? '',
    set: (key) => (chosenTab.value = key),
  })
  const panels = computed(() => panelLayout.layout.value?.[currentTab.value] ?? [])

  /** Panels that lie where they were put at first. The next one lies beside them. */
  const untouched = new Set<string>()

  /** Changes the panels of one tab. */
  function changePanels(change: (panels: WorkspacePanel[]) => void, tabKey = currentTab.value) {
    if (isReady.value) panelLayout.change((layout) => change((layout[tabKey] ??= [])))
  }
  function changePanel(domId: string, change: (panel: WorkspacePanel, panels: WorkspacePanel[]) => void) {
    changePanels((panels) => {
      const panel = panels.find((panel) => panel.domId === domId)
      if (panel) change(panel, panels)
    })
  }
  const find = (domId: string) => panels.value.find((panel) => panel.domId === domId)

  function showTab(tab: WorkspaceTab, copied: WorkspacePanel[] = []) {
    tabList.change((tabs) => void tabs.push({ ...tab }))
    changePanels((panels) => {
      panels.splice(0, panels.length, ...structuredClone(copied))
    }, tab.key)
    currentTab.value = tab.key
  }

  const addTab = () => void (isReady.value && showTab(newTab(tabs.value)))

  return {
    isReady,
    tabs,
    currentTab,
    panels,
    load: () => Promise.all([panelLayout.load(), tabList.load()]),

    addTab,
    copyTab(origin: WorkspaceTab) {
      const copy = copyOf(origin, tabs.value)
      const originals: WorkspacePanel[] = JSON.parse(
        JSON.stringify(panelLayout.layout.value?.[origin.key] ?? []),
      )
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
      tabList.change((tabs) => {
        const place = tabs.findIndex((tab) => tab.key === key)
        if (place >= 0) tabs.splice(place, 1)
      })
      panelLayout.change((layout) => void delete layout[key])
      if (!tabs.value.length) addTab()
    },
    renameTab: ({ key }: WorkspaceTab, label: string) =>
      tabList.change((tabs) => {
        const tab = tabs.find((tab) => tab.key === key)
        if (tab) rename(tab, label)
      }),
    moveTab({ key }: WorkspaceTab, to: number) {
      tabList.change((tabs) => {
        const from = tabs.findIndex((tab) => tab.key === key)
        if (from >= 0) tabs.splice(to, 0, ...tabs.splice(from, 1))
      })
    },
    reset() {
      panelLayout.change((layout) => {
        for (const key of Object.keys(layout)) delete layout[key]
        Object.assign(layout, defaultPanels())
      })
      tabList.change((tabs) => void tabs.splice(0, tabs.length, ...defaultTabs()))
      currentTab.value = DEFAULT_TAB
    },

    /** `key`: its name in the catalogue. */
    addPanel(key: string, area: Size, stock?: StockName) {
      const before = panels.value.filter(({ domId }) => untouched.has(domId)).length
      const tabKey = currentTab.value
      const added = addedPanel(panels.value, { key, tabKey, area, before })
      if (!added) return
      if (added.groupId === ALL_GROUPS) {
        const linked = panels.value.find((panel) => panel.groupId === ALL_GROUPS && stockOfPanel(panel))
        putStock(added, linked ? stockOfPanel(linked) : stock)
      }
      untouched.add(added.domId)
      changePanels((panels) => {
        panels.push(structuredClone(added))
        raise(panels, added.domId)
      })
    },
    removePanel: (domId: string) =>
      changePanels((panels) => {
        const index = panels.findIndex((panel) => panel.domId === domId)
        if (index >= 0) panels.splice(index, 1)
      }),
    raisePanel(domId: string) {
      if (!isOnTop(panels.value, domId)) changePanels((panels) => raise(panels, domId))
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
      if (find(domId)?.groupId !== groupId)
        changePanel(domId, (panel, panels) => joinGroup(panels, panel, groupId))
    },

    /** A stock was chosen in a panel. Those that are linked to it show it too. */
    chooseStock(domId: string, { market, symbol }: StockName) {
      const stock = { market, symbol }
      const chooser = find(domId)
      if (!chooser || !changedBy(panels.value, chooser, stock).length) return
      changePanel(domId, (panel, panels) => {
        for (const changed of changedBy(panels, panel, stock)) putStock(changed, stock)
      })
    },
    /** The panel alone has no stock any more. */
    forgetStock: (domId: string) => changePanel(domId, (panel) => putStock(panel, undefined)),
    /** Another screen has sent the user here with a stock. */
    showStock({ market, symbol }: StockName, isShownBy: (panel: WorkspacePanel) => boolean) {
      const id = idOf({ market, symbol })
      const differs = (panel: WorkspacePanel) => {
        const own = stockOfPanel(panel)
        return isShownBy(panel) && (!own || idOf(own) !== id)
      }
      if (panels.value.some(differs))
        changePanels((panels) =>
          panels.filter(differs).forEach((panel) => putStock(panel, { market, symbol })),
        )
    },
  }
}

export type Workspace = ReturnType<typeof useWorkspace>
