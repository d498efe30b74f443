/*
 * Answers three requests about the broker's articles: the categories, the list within one
 * category, and a single article in full. The articles are fixed, and the place of each in the
 * array is its id, which the list hands out and the query looks up again. The same place sets its
 * picture and date, with dates reckoned back from the market's clock.
 */
import type { Text } from '../../src/core/texts/texts'
import type { BrokerNews } from '../../src/net/trade/brokerInfoApi'
import { refuse } from '../broker/refusals'
import type { PracticeMarket } from '../market/market'
import { newsPicture } from '../quotes/newsPicture'
import { inLanguage, type Service } from '../service'

const categories: { id: number; name: Text }[] = [
  { id: 1, name: ['新手指南', '新手指南', 'First steps'] },
  { id: 2, name: ['市场观察', '市場觀察', 'Market watch'] },
]

/**
 * `category` must be one of the ids above, or no list shows the article.
 */
interface Article {
  category: number
  title: Text
  text: Text
  stocks?: { exchange: string; code: string }[]
}

/**
 * Add new articles at the end: inserting one earlier shifts the ids, pictures and dates of those
 * after it. The first is the newest, and each next one is a day older.
 */
const articles: Article[] = [
  {
    category: 1,
    title: ['如何下第一笔订单', '如何下第一筆訂單', 'How to place a first order'],
    text: [
      '选择股票，填写价格与数量，确认后订单即送往市场。未成交的部分可随时修改或撤销。',
      '選擇股票，填寫價格與數量，確認後訂單即送往市場。未成交的部分可隨時修改或撤銷。',
      'Choose a stock, enter price and quantity, and confirm. What is not filled yet can be amended or cancelled at any time.',
    ],
  },
  {
    category: 1,
    title: ['条件单是什么', '條件單是什麼', 'What a conditional order is'],
    text: [
      '当市价到达您设定的触发价，条件单才会送出订单。触发前不冻结资金。',
      '當市價到達您設定的觸發價，條件單才會送出訂單。觸發前不凍結資金。',
      'It sends an order once the market reaches your trigger price. Until then no money is held back.',
    ],
  },
  {
    category: 1,
    title: ['港股的每手股数', '港股的每手股數', 'Lots of Hong Kong stocks'],
    text: [
      '港股以每手为单位交易，每只股票的每手股数不同。不足一手的股份只能以碎股卖出。',
      '港股以每手為單位交易，每隻股票的每手股數不同。不足一手的股份只能以碎股賣出。',
      'Hong Kong stocks trade in lots, whose size differs from stock to stock. Less than a lot can only be sold as an odd lot.',
    ],
    stocks: [{ exchange: 'hk', code: '00700' }],
  },
  {
    category: 2,
    title: ['恒指成份股的一周', '恒指成份股的一週', 'A week of the index stocks'],
    text: [
      '成交集中于大型股，科技与金融板块轮流领涨。',
      '成交集中於大型股，科技與金融板塊輪流領漲。',
      'Most of the turnover was in large companies. Technology and finance led in turns.',
    ],
    stocks: [
      { exchange: 'hk', code: '00700' },
      { exchange: 'hk', code: '00005' },
      { exchange: 'hk', code: '00939' },
    ],
  },
  {
    category: 2,
    title: ['美股盘前怎么看', '美股盤前怎麼看', 'Reading the US pre-market'],
    text: [
      '盘前成交较少，价格波动较大，请使用限价单。',
      '盤前成交較少，價格波動較大，請使用限價單。',
      'Few trade before the open, and prices move further. Use limit orders.',
    ],
    stocks: [{ exchange: 'us', code: 'AAPL' }],
  },
]

const author: Text = ['研究部', '研究部', 'Research desk']

const DAY = 86_400_000
/** Articles come out at half past eight in Hong Kong, which is after midnight in universal time. */
const WRITTEN = 1_800_000

/** What the broker writes for its customers, one article a day. */
export function brokerArticles(market: PracticeMarket): Service {
  // Taking off the half hour first keeps today's article back until it is due. At 00:10Z on 8 July
  // article 0 is dated 7 July 00:30Z, and from 00:30Z on it is dated 8 July.
  const createdTime = (place: number) =>
    new Date(Math.floor((market.now() - WRITTEN) / DAY - place) * DAY + WRITTEN).toISOString()
  return {
    'POST /api/app-news-categoryList': ({ headers }) => ({
      list: categories.map(({ id, name }) => ({ id, categoryNameMultiLang: inLanguage(name, headers) })),
    }),

    'POST /api/app-news-newsInfoList'({ params, headers }) {
      // Without a cursor the list starts at id 0. With cursor 1, category 1 gives only article 2;
      // whatever remains comes in one answer.
      const { categoryId, cursorId } = params.query as { categoryId: number; cursorId: string | null }
      const list = articles
        .map((article, id) => ({ ...article, id }))
        .filter(({ category, id }) => category === Number(categoryId) && id > Number(cursorId ?? -1))
      return {
        list: list.map(({ id, title }) => ({
          id,
          titleName: inLanguage(title, headers),
          bannerUrl: newsPicture(id),
          createdTime: createdTime(id),
          source: inLanguage(author, headers),
        })),
      }
    },

    'POST /api/app-news-newsInfo-query'({ params, headers }): BrokerNews {
      const id = Number(params.id)
      // The cast admits that the id may lead nowhere: one past the end, or one that is not a
      // number, finds undefined and is refused.
      const article = articles[id] as Article | undefined
      if (!article) throw refuse('unknownService')
      // Title and text go out in all three languages, whereas the source follows the language of
      // the request.
      const [titleCn, titleTc, titleEn] = article.title
      const [contentCn, contentTc, contentEn] = article.text.map((text) => `<p>${text}</p>`)
      return {
        ...{ id, titleCn, titleTc, titleEn, contentCn, contentTc, contentEn },
        createdTime: createdTime(id),
        source: inLanguage(author, headers),
        relatedStocksList: article.stocks,
      }
    },
  }
}
