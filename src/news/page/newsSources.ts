import dayjs from 'dayjs'
import { newsApi, newsLanguage, type NewsRecord } from '../../net/calls/newsApi'
import { tradeApi } from '../../net/trade/tradeApi'

/** Loads the articles that follow those held. */
export type NewsSource = (held: NewsRecord[]) => Promise<NewsRecord[]>

/** What the news service recommends, of one market or of all. */
export const recommended =
  (market?: string): NewsSource =>
  async (held) => {
    const { news_list } = await newsApi.recommendNewsByLang({
      market,
      last_score: held.at(-1)?.score ?? 0,
      lang: newsLanguage,
      includestockmkt: 'hk,us,sz,sh',
      exclude_not_shsc: 1,
    })
    return news_list
  }

/** About the stocks of the watch list. */
export const ofWatchList: NewsSource = async (held) => {
  const articleId = held.at(-1)?.newsid ?? 0
  const { news_list } = await newsApi.getSelfselectnewsbylang({ articleId, pageSize: 30, lang: newsLanguage })
  return news_list
}

const PAGE_SIZE = 20

/** The broker's own, of one category. */
export const ofBroker =
  (categoryId: string | number): NewsSource =>
  async (held) => {
    const { list } = await tradeApi.newsInfoList({
      pageNum: Math.round(held.length / PAGE_SIZE) + 1,
      pageSize: PAGE_SIZE,
      query: { categoryId, cursorId: held.at(-1)?.newsid ?? null },
    })
    return list.map(({ id, titleName, bannerUrl, createdTime, source }) => ({
      newsid: String(id),
      title: titleName,
      picture_url: bannerUrl ? [bannerUrl] : [],
      release_time: Math.floor(+dayjs(createdTime) / 1000),
      source,
    }))
  }
