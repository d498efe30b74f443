/*
 * Maps each tab of the history to its contract types and derives the list of tabs from the same
 * object, so the order of its keys is that of the tabs.
 */
import { WarrantType } from '../../net/records/warrantRow'
import { hotTexts as t } from './hotTexts'

const { call, put, bull, bear } = WarrantType

/** The kinds of contracts behind each tab. */
export const historyTypes = {
  turboBullBear: [call, put, bull, bear],
  warrants: [call, put],
  callWarrant: [call],
  putWarrant: [put],
  CBBC: [bull, bear],
  Bull: [bull],
  Bear: [bear],
}
export type HistoryTab = keyof typeof historyTypes

export const historyTabs = (Object.keys(historyTypes) as HistoryTab[]).map((value) => ({
  value,
  text: t[value],
}))
