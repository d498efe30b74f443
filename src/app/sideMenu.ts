import { $bus } from '../core/bus'
import { frameTexts } from '../frame/frameTexts'
import type { SideMenuItem } from '../frame'

const IPO_SWITCHES = ['ipo_hk_cash', 'ipo_hk_margin', 'ipo_hk_ecm', 'ipo_us']

const entry = (key: number, name: string, value: string, src: string): SideMenuItem => ({
  key,
  level: 1,
  name,
  path: `/${name}`,
  value,
  src,
})

const topMenu = [
  entry(0, 'quote', frameTexts.市场, 'icon-quote'),
  entry(1, 'optional', frameTexts.个股, 'icon-zixuan'),
  entry(2, 'trade', frameTexts.交易, 'icon-trade'),
  entry(4, 'ipo', 'IPO', 'icon-ipo'),
  entry(9, 'multiQuote', frameTexts.多报价, 'icon-table'),
  entry(7, 'news', frameTexts.资讯, 'icon-news'),
  entry(8, 'personal', frameTexts.我的, 'icon-personal'),
]

/** The entries that the broker offers. */
export function getTopMenu(): SideMenuItem[] {
  const hasIpo = IPO_SWITCHES.some((name) => $bus.fucCfgData.function[name])
  return topMenu.filter(({ name }) => name !== 'ipo' || hasIpo)
}

export const bottomMenu: SideMenuItem[] = [
  {
    key: 1,
    level: 2,
    name: 'settings',
    path: '/settings',
    value: frameTexts.设置,
    src: 'icon-shezhi',
  },
]
