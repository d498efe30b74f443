/*
 * Opens the real question for two kinds of group, confirms it through the page and checks what is
 * handed to the mocked removeSelfStock.
 */
import { flushPromises } from '@vue/test-utils'
import { createPinia, setActivePinia } from 'pinia'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { useSelfStockStore } from '../core/session/selfStock'
import { quoteApi } from '../net/calls/quoteApi'
import { removeAfterAsking } from './removeAfterAsking'
import { removeSelfStock } from './selfStock'

vi.mock('./selfStock', () => ({ removeSelfStock: vi.fn() }))

beforeEach(() => {
  setActivePinia(createPinia())
  const list = [{ market: 'hk', symbol: '00700' }]
  useSelfStockStore().UPDATE_SELF_DATA({ version: 1, group: [{ gid: 11, gname: 'Banks', list }] })
  // Supplies the stock's name for the second line of the question without a server.
  quoteApi.quoteDetail = async (request) => ({ list: request!.ids.map((id) => ({ ...id, name: '騰訊' })) })
})
// A box left over from one case would be found first by the selectors of the next.
afterEach(() => document.body.replaceChildren())

// Group 1 belongs to a market, so the question names no group; 11 is above the system groups and
// is named. The gid is passed on unchanged either way.
it.each([
  { gid: 1, question: '確定將股票從自選股中刪除嗎？' },
  { gid: 11, question: '確定將股票從分組「Banks」中刪除嗎？' },
])('asks in group $gid: $question', async ({ gid, question }) => {
  // Not awaited yet: the promise settles only after the button below is pressed.
  const done = removeAfterAsking({ market: 'hk', symbol: '00700', gid })
  await flushPromises()
  const lines = [...document.querySelectorAll('.el-message-box__message p')].map((line) => line.textContent)
  expect(lines).toEqual([question, '00700 騰訊'])
  document.querySelector<HTMLElement>('.el-message-box .el-button--primary')!.click()
  await done
  expect(removeSelfStock).toHaveBeenLastCalledWith({ market: 'hk', symbol: '00700', gid })
})
