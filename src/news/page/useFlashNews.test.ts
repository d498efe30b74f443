import { flushPromises } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import { effectScope, ref } from 'vue'
import { newsApi, type FlashNewsItem } from '../../net/calls/newsApi'
import { quoteApi } from '../../net/calls/quoteApi'
import { useFlashNews } from './useFlashNews'

const anItem = (newsid: string, related_stocks?: string): FlashNewsItem => ({
  ...{ newsid, related_stocks, release_time: 1 },
})

it('never mixes markets, skips no news and shows none twice', async () => {
  const answers: Record<
    string,
    { resolve: (reply: { newsletter_list: FlashNewsItem[] }) => void; reject: (reason: object) => void }
  > = {}
  const askNews = vi
    .spyOn(newsApi, 'flashNewsList')
    .mockImplementation(
      ({ market, offset }) =>
        new Promise((resolve, reject) => (answers[market + offset] = { resolve, reject })),
    )
  vi.spyOn(console, 'warn').mockImplementation(() => {})
  const askQuotes = vi
    .spyOn(quoteApi, 'quoteDetail')
    .mockResolvedValue({ list: [{ market: 'hk', symbol: '1', pctchng: 5 }] } as never)
  const market = ref('us')
  const scope = effectScope()
  const news = scope.run(() => useFlashNews(() => market.value))!
  expect(askNews.mock.lastCall![0]!.startstamp).toMatch(/^\d{10}$/)
  market.value = 'hk'
  await flushPromises()
  expect(askNews.mock.lastCall![0]!.startstamp).toBeUndefined()
  answers.us0!.resolve({ newsletter_list: [anItem('late')] })
  answers.hk0!.resolve({ newsletter_list: [anItem('a', 'hk1| |'), anItem('b', 'hk1|hk2'), anItem('c')] })
  await flushPromises()
  expect(news.list.value.map(({ newsid }) => newsid)).toEqual(['a', 'b', 'c'])
  expect(askQuotes).toHaveBeenCalledOnce()
  expect(askQuotes.mock.lastCall![0].ids).toHaveLength(2)
  expect(news.quotes.get('b')).toMatchObject([{ symbol: '1' }])

  void news.loadMore()
  answers.hk30!.reject({ msg: '' })
  await flushPromises()
  void news.loadMore()
  answers.hk30!.resolve({ newsletter_list: [anItem('c'), anItem('d')] })
  await flushPromises()
  expect(news.list.value.map(({ newsid }) => newsid)).toEqual(['a', 'b', 'c', 'd'])
  void news.loadMore()
  answers.hk59!.resolve({ newsletter_list: [] })
  await flushPromises()
  expect(news.state.value).toBe('complete')
  scope.stop()
})

it('puts what has come in meanwhile above the rest, and pages on from there', async () => {
  vi.useFakeTimers()
  let service = ['c', 'b', 'a']
  const ask = vi.spyOn(newsApi, 'flashNewsList').mockImplementation(async ({ offset }) => ({
    newsletter_list: service.slice(offset).map((newsid) => anItem(newsid)),
  }))
  const scope = effectScope()
  const { list, loadMore } = scope.run(() => useFlashNews(() => 'hk'))!
  await vi.advanceTimersByTimeAsync(0)
  service = ['e', 'd', ...service]
  await vi.advanceTimersByTimeAsync(60_000)
  expect(list.value.map(({ newsid }) => newsid)).toEqual(['e', 'd', 'c', 'b', 'a'])
  await loadMore()
  expect(ask.mock.lastCall![0]).toMatchObject({ offset: 32, startstamp: undefined })
  scope.stop()
  vi.useRealTimers()
})

it('skips no page when the user asks again while the client does so by itself', async () => {
  vi.useFakeTimers()
  vi.spyOn(console, 'warn').mockImplementation(() => {})
  const answers: (() => void)[] = []
  vi.spyOn(newsApi, 'flashNewsList')
    .mockRejectedValueOnce({ msg: '' })
    .mockImplementation(
      ({ offset }) =>
        new Promise((resolve) => answers.push(() => resolve({ newsletter_list: [anItem(`${offset}`)] }))),
    )
  const scope = effectScope()
  const { list, loadMore } = scope.run(() => useFlashNews(() => 'hk'))!
  await vi.advanceTimersByTimeAsync(1000)
  void loadMore()
  expect(answers).toHaveLength(2)
  for (const answer of answers.splice(0)) answer()
  await vi.advanceTimersByTimeAsync(0)
  void loadMore()
  answers[0]!()
  await vi.advanceTimersByTimeAsync(0)
  expect(list.value.map(({ newsid }) => newsid)).toEqual(['0', '30'])
  scope.stop()
  vi.useRealTimers()
})

it('has the stocks of all items, whichever were asked for last', async () => {
  vi.useFakeTimers()
  const items = ['a', 'b', 'c'].map((newsid) => anItem(newsid, 'hk1'))
  vi.spyOn(newsApi, 'flashNewsList').mockResolvedValue({ newsletter_list: items })
  const answers: ((pctchng?: number) => void)[] = []
  vi.spyOn(quoteApi, 'quoteDetail').mockImplementation(
    () =>
      new Promise((resolve, reject) =>
        answers.push((pctchng) =>
          pctchng
            ? resolve({ list: [{ market: 'hk', symbol: '1', pctchng }] } as never)
            : reject({ msg: '' }),
        ),
      ),
  )
  const scope = effectScope()
  const { quotes, loadQuotes } = scope.run(() => useFlashNews(() => 'hk'))!
  const changes = () => items.map(({ newsid }) => quotes.get(newsid)?.[0]?.pctchng)
  await vi.advanceTimersByTimeAsync(0)
  void loadQuotes(items.slice(0, 1))
  answers[1]!(2)
  await vi.advanceTimersByTimeAsync(0)
  answers[0]!(1)
  await vi.advanceTimersByTimeAsync(0)
  expect(changes()).toEqual([2, 1, 1])
  void loadQuotes(items.slice(1))
  void loadQuotes(items.slice(0, 1))
  answers[2]!()
  answers[3]!(3)
  await vi.advanceTimersByTimeAsync(1000)
  answers[4]!(4)
  await vi.advanceTimersByTimeAsync(0)
  expect(changes()).toEqual([4, 4, 4])
  scope.stop()
  vi.useRealTimers()
})

it('skips no news when some come in before a page and are shown after it', async () => {
  vi.useFakeTimers()
  let newest = 100
  vi.spyOn(newsApi, 'flashNewsList').mockImplementation(async ({ offset }) => ({
    newsletter_list: Array.from({ length: 30 }, (_, i) => anItem(`${newest - offset - i}`)),
  }))
  const scope = effectScope()
  const { list, loadMore } = scope.run(() => useFlashNews(() => 'hk'))!
  await vi.advanceTimersByTimeAsync(0)
  newest += 5
  await loadMore()
  await vi.advanceTimersByTimeAsync(60_000)
  await loadMore()
  expect(list.value.map(({ newsid }) => Number(newsid))).toEqual(
    Array.from({ length: 90 }, (_, i) => newest - i),
  )
  scope.stop()
  vi.useRealTimers()
})
