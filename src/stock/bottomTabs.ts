import { $bus } from '../core/session/bus'
import { makeI18n, $t, type Text } from '../core/texts/texts'

const t = makeI18n({
  news: ['要闻', '新聞', 'News'],
  announcements: ['公告', '公告', 'ANNCMNT'],
  warrants: ['轮证', '輪證', 'Warrants'],
  options: ['期权链', '期權鏈', 'Option chain'],
})

export const BottomTab = { news: 1, announcements: 2, warrants: 3, options: 4 } as const

/** What there is to read and to compare about a stock, below its chart. */
export function bottomTabs(stockId: string) {
  const tab = (name: keyof typeof BottomTab) => ({ gname: t[name], gid: BottomTab[name], level: 3 })
  if (stockId.startsWith('usoption')) return [tab('options')]
  const tabs = [tab('news')]
  if (!stockId.startsWith('sg')) tabs.push(tab('announcements'))
  if (stockId.startsWith('hk')) tabs.push(tab('warrants'))
  if (stockId.startsWith('us') && $bus.fucCfgData.function.option_stock_op) tabs.push(tab('options'))
  return tabs
}

const all: Text = ['全部', '全部', 'All']
const prospectus: Text = ['招股文件', '招股文件', 'Prospectus supplement']
const report: Text = ['财报', '財報', 'Financial report']
const meeting: Text = ['股东大会', '股東大會', 'The general meeting of shareholders']
const other: Text = ['其他', '其他', 'Other']

type Types = [value: number, name: Text][]
const hkTypes: Types = [
  [0, all],
  [1, prospectus],
  [2, report],
  [3, ['业绩公告', '業績公告', 'Performance announcement']],
  [4, meeting],
  [9, other],
]
const usTypes: Types = [
  [0, all],
  [1, prospectus],
  [2, report],
  [3, ['重大事件', '重大事件', 'Major events']],
  [4, ['临时报告', '臨時報告', 'Interim report']],
  [9, other],
]
const mainlandTypes: Types = [
  [0, all],
  [1, prospectus],
  [2, ['定期报告', '定期報告', 'Periodical reports']],
  [3, ['业绩预告', '業績預告', 'Performance forecast']],
  [4, meeting],
  [5, ['分红', '分紅', 'Dividend']],
  [9, other],
]

/** What announcements of a stock can be about. */
export function announcementTypes(stockId: string) {
  const types = { hk: hkTypes, us: usTypes }[stockId.slice(0, 2)] ?? mainlandTypes
  return types.map(([value, name]) => ({ value, label: $t(name) }))
}
