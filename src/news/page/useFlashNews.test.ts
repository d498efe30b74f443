import { flushPromises } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import { effectScope, ref } from 'vue'
import { newsApi, type FlashNewsItem } from '../../net/newsApi'
import { quoteApi } from '../../net/quoteApi'
import { useFlashNews } from './useFlashNews'

const anItem = (newsid: string, related_stocks?: string): FlashNewsItem => ({
  ...{ newsid, related_stocks, release_time: 1, title: '', content: '' },
})

it('never mixes markets, and asks for the quotes of all stocks of a page at once', async () => {
  const answers: Record<string, (reply: { newsletter_list: FlashNewsItem[] }) => void> = {}
  vi.spyOn(newsApi, 'flashNewsList').mockImplementation(
    ({ market, offset }) => new Promise((resolve) => (answers[market + offset] = resolve)),
  )
  const ask = vi
    .spyOn(quoteApi, 'quoteDetail')
    .mockResolvedValue({ list: [{ market: 'hk', symbol: '1', pctchng: 5 }] } as never)
  const market = ref('us')
  const scope = effectScope()
  const news = scope.run(() => useFlashNews(() => market.value))!
  market.value = 'hk'
  await flushPromises()
  answers.us0({ newsletter_list: [anItem('late')] })
  answers.hk0({ newsletter_list: [anItem('a', 'hk1| |'), anItem('b', 'hk1|hk2'), anItem('c')] })
  await flushPromises()
  expect(news.list.value.map(({ newsid }) => newsid)).toEqual(['a', 'b', 'c'])
  expect(ask).toHaveBeenCalledOnce()
  expect(ask.mock.lastCall![0].ids).toHaveLength(2)
  expect(news.quotes.get('b')).toMatchObject([{ symbol: '1' }])

  void news.loadMore()
  answers.hk3({ newsletter_list: [] })
  await flushPromises()
  expect(news.state.value).toBe('complete')
  scope.stop()
})
