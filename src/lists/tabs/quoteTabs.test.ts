/*
 * Checks the bar of tabs with its network calls replaced: what it reports, which tab it marks and
 * what its picker offers. `open` plays the owner, and its helpers read the state from the page as
 * a user would see it. The last test needs no bar: it checks how `loadFundGroups` joins its two
 * answers.
 */
import { enableAutoUnmount, flushPromises, mount } from '@vue/test-utils'
import { afterEach, expect, it, vi } from 'vitest'
import { newsBasicInfoApi } from '../../net/calls/newsBasicInfoApi'
import { quoteApi, type RankQuery } from '../../net/calls/quoteApi'
import type { RankRow } from '../../net/records/rankRow'
import { $message } from '../../ui/dialogs/toast'
import { loadFundGroups } from './fundGroups'
import type { QuoteTab } from './quoteTab'
import QuoteTabs from './QuoteTabs.vue'

vi.mock('../../ui/dialogs/toast', () => ({ $message: vi.fn() }))

/** The tabs of an owner who keeps their value, and what they report. */
function open(tabs: QuoteTab[], props = {}) {
  const reports: unknown[] = []
  const bar = mount(QuoteTabs, {
    props: {
      tabs,
      value: 3,
      'onUpdate:value': (value) => {
        reports.push(value)
        // The value is a prop, so the marked tab moves only when the owner hands the reported
        // value back.
        void bar.setProps({ value })
      },
      ...props,
    },
    attachTo: document.body,
  })
  const current = () => bar.findAll('[aria-selected=true]').map((tab) => tab.text())
  /** The last of this name: a picker stands behind the tabs. */
  async function click(text: string) {
    const buttons = [...document.querySelectorAll('button')]
    buttons.findLast(({ textContent }) => textContent!.trim() === text)!.click()
    await flushPromises()
  }
  return { bar, reports, current, click }
}

// `click` searches the whole document, so a bar left over from one test could be hit by the next.
enableAutoUnmount(afterEach)

it('switches by tabs of any value, and tells of a change alone', async () => {
  const { reports, current, click } = open([
    { text: 'Three', value: 3 },
    { text: ['三', '三', 'Text three'], value: '3' },
  ])
  expect(current()).toEqual(['Three'])
  await click('Three')
  expect(reports).toEqual([])
  await click('三')
  expect(reports).toEqual(['3'])
  expect(current()).toEqual(['三'])
})

it('offers the industries of its market, and goes on naming the one that was picked', async () => {
  // The first two letters are the market and are cut off on loading: `shBK1006` is reported as
  // `BK1006`.
  const bank = { industry_code_kq: 'shBK1006', industry_name: '銀行' }
  const answer = { tc: { a: { map: { Y: [bank] } } } }
  const load = vi.spyOn(newsBasicInfoApi, 'industryCategoryStockNum').mockResolvedValue(answer as never)
  const tabs: QuoteTab[] = [
    { text: 'All', value: 'HS_ALL' },
    { text: ['行业', '行業'], value: 'INDUSTRY_ALL', type: 'industry' },
  ]
  const { bar, reports, current, click } = open(tabs, { market: 'hs' })
  await flushPromises()
  await click('行業')
  expect(reports).toEqual([])
  await click('銀行')
  expect(reports).toEqual(['BK1006'])
  expect(current()).toEqual(['銀行'])
  await click('All')
  // The tab keeps the name of the last pick although another tab is the current one.
  expect(bar.get('.more').text()).toBe('銀行')
  await click('全部行業')
  expect(reports.slice(-1)).toEqual(['INDUSTRY_ALL'])
  expect(current()).toEqual(['全部行業'])

  // Here the value comes from the owner and not from a click, so the name can only be found once
  // the industries have loaded.
  const later = open(tabs, { market: 'hs', value: 'BK1006' })
  await flushPromises()
  expect(later.current()).toEqual(['銀行'])

  // An answer without the market makes the grouping throw, which counts as a failed load. Exactly
  // one message also proves that the two bars before gave none.
  load.mockResolvedValue({ tc: {} } as never)
  open(tabs)
  await flushPromises()
  expect($message).toHaveBeenCalledExactlyOnceWith('獲取行業列表失敗')
})

it('finds the industries of each group of funds by the name of their list', async () => {
  const row = (secuCode: string) => ({ secuCode, chsNameAbbr: `Name of ${secuCode}` }) as RankRow
  const lists: Record<string, RankRow[]> = {
    HOTETFFIRST_ALL: [row('A'), row('B')],
    HOTETFSECOND_A: [],
    HOTETFSECOND_B: [row('C')],
  }
  // Turned round on purpose: the lists of A and B come back as B, A, so matching them by position
  // would give A the industry of B.
  const answer = ({ codelist }: { codelist: RankQuery[] }) => ({
    list: codelist.map(({ code }) => ({ data: { rankCode: code, list: lists[code], total: 9 } })).reverse(),
  })
  vi.spyOn(quoteApi, 'rankList').mockImplementation(async (query) => answer(query!))
  expect(await loadFundGroups()).toEqual([
    { value: 'HOTETFFIRSTCONS_A', name: 'Name of A', industries: [] },
    {
      value: 'HOTETFFIRSTCONS_B',
      name: 'Name of B',
      industries: [{ value: 'HOTETFSECONDCONS_C', name: 'Name of C' }],
    },
  ])
})
