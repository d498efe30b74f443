import { $bus } from '../core/bus'
import { $t } from '../core/texts'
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
  entry(0, 'quote', $t(['市场', '市場', 'Markets']), 'icon-quote'),
  entry(1, 'optional', $t(['个股', '個股', 'Quotes']), 'icon-zixuan'),
  entry(2, 'trade', $t(['交易', '交易', 'Trade']), 'icon-trade'),
  entry(4, 'ipo', 'IPO', 'icon-ipo'),
  entry(9, 'multiQuote', $t(['多报价', '多報價', 'Multi quotation']), 'icon-table'),
  entry(7, 'news', $t(['资讯', '資訊', 'News']), 'icon-news'),
  entry(8, 'personal', $t(['我的', '我的', 'Me']), 'icon-personal'),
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
    value: $t(['设置', '設置', 'Settings']),
    src: 'icon-shezhi',
  },
]
