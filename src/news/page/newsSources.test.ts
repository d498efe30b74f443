import { expect, it, vi } from 'vitest'
import { tradeApi } from '../../net/trade/tradeApi'
import { ofBroker } from './newsSources'

it('follows the articles of the broker past a page that is not full', async () => {
  const sizes = [20, 19, 0]
  const ask = vi.spyOn(tradeApi, 'newsInfoList').mockImplementation(async ({ pageNum }) => ({
    list: Array.from({ length: sizes[pageNum - 1]! }, (_, i) => ({
      ...{ id: pageNum * 100 + i, createdTime: '2026-01-01 08:00:00' },
    })),
  }))
  const load = ofBroker(7)
  const first = await load([])
  expect(ask.mock.lastCall![0].query).toEqual({ categoryId: 7, cursorId: null })
  const second = await load(first)
  expect(ask.mock.lastCall![0]).toMatchObject({ pageNum: 2, query: { cursorId: '119' } })
  expect(await load([...first, ...second])).toEqual([])
  expect(ask.mock.lastCall![0]).toMatchObject({ pageNum: 3, query: { cursorId: '218' } })
})
