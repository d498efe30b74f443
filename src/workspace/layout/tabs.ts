import { listOf, record, text, type Check } from '../../core/checked'
import { $t, type Text } from '../../core/texts/texts'
import { workspaceTexts } from '../texts'
import { DEFAULT_TAB } from './catalogue'
import { distinct, newNumber } from '../../core/names'

/** A tab of the workspace as the server keeps it. */
export interface WorkspaceTab {
  label: string
  key: string
  /** The tab of which this is a copy, or itself. Copies are named and counted by it. */
  originKey: string
  originLabel: string
  isDefault: boolean
  isCopy: boolean
  copyNum: number
}

const NEW_TAB: Text = ['新建标签页', '新建標籤頁', 'New TAB ']
const newTabLabel = new RegExp(`^(?:${NEW_TAB.join('|')})(\\d+)$`)

const aTab = (label: string, key: string, rest: Partial<WorkspaceTab> = {}): WorkspaceTab => ({
  label,
  key,
  originKey: key,
  originLabel: label,
  isDefault: false,
  isCopy: false,
  copyNum: 0,
  ...rest,
})

export const defaultTabs = () => [aTab(workspaceTexts.证券交易, DEFAULT_TAB, { isDefault: true })]

/** The first tab is called the same in every language. */
export const labelOf = ({ key, label }: WorkspaceTab) =>
  key === DEFAULT_TAB ? workspaceTexts.证券交易 : label

const newKey = () => `tab_${newNumber()}`

export function newTab(tabs: WorkspaceTab[]): WorkspaceTab {
  const numbers = tabs.map(({ label }) => Number(newTabLabel.exec(label)?.[1] ?? 0))
  return aTab($t(NEW_TAB) + (Math.max(0, ...numbers) + 1), newKey())
}

export function copyOf({ originKey, originLabel }: WorkspaceTab, tabs: WorkspaceTab[]): WorkspaceTab {
  const family = tabs.filter((tab) => tab.originKey === originKey)
  const copyNum = Math.max(0, ...family.map((tab) => tab.copyNum)) + 1
  return aTab(`${originLabel}(${copyNum})`, newKey(), { originKey, originLabel, isCopy: true, copyNum })
}

/** A tab with a name of its own begins a family of its own. */
export function rename(tab: WorkspaceTab, label: string) {
  Object.assign(tab, { label, originLabel: label, originKey: tab.key, isCopy: false, copyNum: 0 })
}

const readTab: Check<WorkspaceTab> = (value) => {
  const tab = record({ key: text, label: text })(value)
  return tab && { ...aTab(tab.label, tab.key), ...tab }
}

/** Drops what is no tab, and what has the key of another one. */
export function readTabs(stored: string): WorkspaceTab[] | undefined {
  const tabs = listOf(readTab)(JSON.parse(stored))
  return tabs?.length ? distinct(tabs, ({ key }) => key) : undefined
}
