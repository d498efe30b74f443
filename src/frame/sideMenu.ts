/*
 * Lists the entries of the main menu in their order and leaves out those the broker does not
 * offer. Only the IPO entry depends on switches; the others are returned regardless.
 */
import { $bus } from '../core/session/bus'
import { $t } from '../core/texts/texts'

/**
 * One of these is enough to show the IPO entry.
 */
const IPO_SWITCHES = ['ipo_hk_cash', 'ipo_hk_margin', 'ipo_hk_ecm', 'ipo_us']

/** By the names of their routes, which are also their addresses. */
const menu = [
  { name: 'quote', label: $t(['市场', '市場', 'Markets']), icon: 'icon-quote' },
  { name: 'optional', label: $t(['个股', '個股', 'Quotes']), icon: 'icon-zixuan' },
  { name: 'trade', label: $t(['交易', '交易', 'Trade']), icon: 'icon-trade' },
  { name: 'ipo', label: 'IPO', icon: 'icon-ipo' },
  { name: 'multiQuote', label: $t(['多报价', '多報價', 'Multi quotation']), icon: 'icon-table' },
  { name: 'news', label: $t(['资讯', '資訊', 'News']), icon: 'icon-news' },
  { name: 'personal', label: $t(['我的', '我的', 'Me']), icon: 'icon-personal' },
]

/** The entries that the broker offers. */
export function getTopMenu() {
  // Read at each call, so a later change of the switches needs a new call.
  const hasIpo = IPO_SWITCHES.some((name) => $bus.fucCfgData.function[name])
  return menu.filter(({ name }) => name !== 'ipo' || hasIpo)
}
