import { makeI18n } from '../../core/texts'
import { workspaceTexts } from '../texts'
import { DEFAULT_TAB } from './catalogue'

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

const t = makeI18n({ newTab: ['新建标签页', '新建標籤頁', 'New TAB '] })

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

export function newTab(tabs: WorkspaceTab[]): WorkspaceTab {
  const numbers = tabs.map(({ key }) => Number(/^newTab_(\d+)$/.exec(key)?.[1] ?? 0))
  const number = Math.max(0, ...numbers) + 1
  return aTab(t.newTab + number, `newTab_${number}`)
}

export function copyOf({ originKey, originLabel }: WorkspaceTab, tabs: WorkspaceTab[]): WorkspaceTab {
  const family = tabs.filter((tab) => tab.originKey === originKey)
  let copyNum = Math.max(0, ...family.map((tab) => tab.copyNum)) + 1
  const keyOf = (number: number) => `${originKey}_cp_${number}`
  // A copy that was renamed has left the family, but not its key.
  while (tabs.some(({ key }) => key === keyOf(copyNum))) copyNum++
  return aTab(`${originLabel}(${copyNum})`, keyOf(copyNum), { originKey, originLabel, isCopy: true, copyNum })
}

/** A tab with a name of its own begins a family of its own. */
export function rename(tab: WorkspaceTab, label: string) {
  Object.assign(tab, { label, originLabel: label, originKey: tab.key, isCopy: false, copyNum: 0 })
}

/** Throws where a text holds anything else than tabs. */
export function readTabs(text: string): WorkspaceTab[] | undefined {
  const tabs: WorkspaceTab[] | null = JSON.parse(text)
  if (!tabs?.every(({ key }) => key)) throw new Error('Not a list of tabs')
  return tabs.length ? tabs : undefined
}
