import dayjs from 'dayjs'
import { parseContent } from '../core/htmlContent'
import { $t } from '../core/texts'
import { newsApi, type NewsDetailRecord, type RelatedStock } from '../net/newsApi'
import { tradeApi } from '../net/tradeApi'

export interface Article extends NewsDetailRecord {
  /** Made safe when it arrived. */
  body: string
}

const withBody = (news: NewsDetailRecord): Article => ({
  ...news,
  body: parseContent(news.content || news.html_content || ''),
})

const MOST_STOCKS = 4

/** An article of the news service, and the stocks that it is about; it can be read before those are known. */
export function readNews(newsid: string) {
  return {
    article: newsApi.getNewsDetail({ newsid, exclude_not_shsc: 1 }).then(withBody),
    stocks: newsApi
      .getRelatedStock({ articleId: newsid })
      .then(({ list = [] }) => list.slice(0, MOST_STOCKS)),
  }
}

/** The same of an article of the broker's own. */
export function readBrokerNews(newsid: string) {
  const news = tradeApi.newsInfoQuery({ id: newsid })
  return {
    article: news.then(({ titleCn = '', titleTc, titleEn, contentCn = '', contentTc, contentEn, ...rest }) =>
      withBody({
        title: $t([titleCn, titleTc, titleEn]),
        content: $t([contentCn, contentTc, contentEn]),
        release_time: Math.floor(+dayjs(rest.createdTime) / 1000),
        source: rest.source,
        pdfFilesList: rest.pdfFilesList,
      }),
    ),
    stocks: news.then(({ relatedStocksList = [] }): RelatedStock[] =>
      relatedStocksList
        .slice(0, MOST_STOCKS)
        .map(({ exchange, code }) => ({ market: exchange, symbol: code })),
    ),
  }
}
