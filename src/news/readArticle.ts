import dayjs from 'dayjs'
import { parseContent } from '../core/texts/htmlContent'
import { $t } from '../core/texts/texts'
import { newsApi, type NewsDetailRecord, type RelatedStock } from '../net/calls/newsApi'
import { tradeApi } from '../net/trade/tradeApi'

export interface Article extends NewsDetailRecord {
  /** Made safe when it arrived. */
  body: string
  /** Of an article of the broker's own: the stocks that it is about. */
  stocks?: RelatedStock[]
}

const withBody = (news: NewsDetailRecord): Article => ({
  ...news,
  body: parseContent(news.content || news.html_content || ''),
})

const MOST_STOCKS = 4

export const readNews = async (newsid: string) =>
  withBody(await newsApi.getNewsDetail({ newsid, exclude_not_shsc: 1 }))

/** The stocks that an article of the news service is about. */
export async function findStocks(newsid: string): Promise<RelatedStock[]> {
  const { list = [] } = await newsApi.getRelatedStock({ articleId: newsid })
  return list.slice(0, MOST_STOCKS)
}

/** An article of the broker's own. */
export async function readBrokerNews(newsid: string): Promise<Article> {
  const news = await tradeApi.newsInfoQuery({ id: newsid })
  const { titleCn = '', titleTc, titleEn, contentCn = '', contentTc, contentEn } = news
  const article = withBody({
    title: $t([titleCn, titleTc, titleEn]),
    content: $t([contentCn, contentTc, contentEn]),
    release_time: Math.floor(+dayjs(news.createdTime) / 1000),
    source: news.source,
    pdfFilesList: news.pdfFilesList,
  })
  const stocks = (news.relatedStocksList ?? [])
    .slice(0, MOST_STOCKS)
    .map(({ exchange, code }) => ({ market: exchange, symbol: code }))
  return { ...article, stocks }
}
