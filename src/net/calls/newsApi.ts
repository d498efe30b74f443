import { listOrNone, number, record, recordOrNone, text, valuesOrNone } from '../../core/checked'
import { $env } from '../../core/environment/env'
import { qdHttp } from '../http/clients'

/** A line in a list of news, or of announcements. Each service names its fields in its own way. */
export interface NewsRecord {
  /** Of an article that the client can show. Others stand at an address. */
  newsid?: string
  website?: string
  ann_link?: string
  title?: string
  title_txt?: string
  info_title?: string
  /** News: seconds since 1970. */
  release_time?: number
  /** Announcements: a date as text, under the first name for mainland stocks. */
  collect_dt?: string
  info_pub_date?: string
  source?: string
  /** Pictures; the first belongs beside the title. */
  picture_url?: string[]
  /** Recommended news: where the next page begins. */
  score?: number
}

/** A few lines about what has just happened. */
export interface FlashNewsItem {
  newsid: string
  /** Seconds since 1970. */
  release_time: number
  title?: string
  content?: string
  /** Stock ids joined by "|". */
  related_stocks?: string
  marked_red?: boolean
}

interface FlashQuery {
  offset: number
  /** Seconds since 1970: nothing newer. */
  startstamp?: string
  pagesize: number
  market: string
  includestockmkt: string
  exclude_not_shsc: 1
}

interface RecommendedQuery {
  market?: string
  last_score: number
  lang: number
  includestockmkt: string
  exclude_not_shsc: 1
}

export interface NewsDetailRecord {
  title: string
  source?: string
  /** Seconds since 1970. */
  release_time: number
  /** HTML. */
  content?: string
  html_content?: string
  video_url?: string
  video_picture_url?: string
  pdfFilesList?: { name: string; url: string }[]
}

export interface RelatedStock {
  market: string
  symbol: string
  name?: string
}

interface NewsQuery {
  /** Stock id. */
  stock: string
  /** Time of the oldest news that are there already; 0: the newest. */
  lastTime: number
  pageSize: number
  lang: number
}

/** What stands about the watch list. The server knows its stocks. */
interface OwnNewsQuery {
  /** `newsid` of the last row that is there already; 0: the newest. */
  articleId: number | string
  pageSize: number
  lang: number
}

/** News come in simplified Chinese and in English. */
export const newsLanguage = $env.isLangEn ? 3 : 1

/** Articles to read in the client. */
const articles = {
  check: recordOrNone<{ news_list: NewsRecord[] }>([], { news_list: valuesOrNone(record({ newsid: text })) }),
}

export const newsApi = {
  getIndividualbylang: qdHttp.get<NewsQuery, { news_list?: NewsRecord[] }>(
    '/news-relatedwithstock/api/v1/query/individualbylang',
    { check: recordOrNone([], { news_list: listOrNone(['release_time']) }) },
  ),
  getSelfselectnewsbylang: qdHttp.get<OwnNewsQuery, { news_list: NewsRecord[] }>(
    '/news-relatedwithstock/api/v1/query/selfselectnewsbylang',
    articles,
  ),
  recommendNewsByLang: qdHttp.get<RecommendedQuery, { news_list: NewsRecord[] }>(
    '/news-recommend/api/v1/recommendnewsbylang',
    articles,
  ),
  flashNewsList: qdHttp.get<FlashQuery, { newsletter_list: FlashNewsItem[] }>(
    '/news-msgdisplay/api/v1/7x24list',
    {
      check: recordOrNone([], {
        newsletter_list: valuesOrNone(record({ newsid: text, release_time: number })),
      }),
    },
  ),
  getNewsDetail: qdHttp.get<{ newsid: string; exclude_not_shsc: 1 }, NewsDetailRecord>(
    '/news-newsdetail/api/v1/detail',
    { check: recordOrNone(['release_time'], { pdfFilesList: listOrNone() }) },
  ),
  getRelatedStock: qdHttp.get<{ articleId: string }, { list?: RelatedStock[] }>(
    '/news-relatedwitharticle/api/v1/query/stock',
    { check: recordOrNone([], { list: listOrNone([], { market: text, symbol: text }) }) },
  ),
}
