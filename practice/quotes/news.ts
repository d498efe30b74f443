/*
 * Makes up company news and announcements without storing them. Time is cut into equal stretches,
 * and the seed of a company with the number of a stretch settles whether something came out, when,
 * and what it tells. An id of company and number is therefore enough to build an article again for
 * a list, its detail or its stocks. The list handlers collect numbers through numbersOf, filter
 * them by time, cut out a page and then let tell fill in the words. The watch lists belong to the
 * whole quote service and are only read here.
 */
import type { Text } from '../../src/core/texts/texts'
import type { FlashNewsItem, NewsDetailRecord, NewsRecord } from '../../src/net/calls/newsApi'
import type { Broker } from '../broker/broker'
import { chance, pick, pickIndex, throwDice } from '../market/chance'
import type { PracticeMarket, Security } from '../market/market'
import { languageOf, onThisPort, Refusal, SITE, textIn, type Call, type Service } from '../service'
import { splitId, viewAt, type QuoteDesk } from './desk'
import { forUser, type WatchLists } from './selfStock'
import { newsPicture } from './newsPicture'
import { ending, papers, source, stories } from './newsTexts'
import { quoteRow } from './quoteFields'
import { Reading } from './reading'

const HOUR = 3_600_000
const DAY = 24 * HOUR
/** So far back does anything go. */
const OLDEST = 120 * DAY
/** Kinds of securities from here on have no company of their own. */
const FUNDS = 20_000

/** A company does something once in a stretch of time, as a rule. */
const NEWS = 8 * HOUR
/**
 * Going back 120 days makes 40 stretches of this length to look through, against 360 for news.
 */
const PAPERS = 3 * DAY

/** The indices whose companies make the headlines, by the code of a market's news. */
const LEADERS = [
  ['hk', 'hk', 'HSI'],
  ['us', 'us', '.DJI'],
  ['a', 'sh', '000300'],
] as const
/** So many of each company. */
const RECENT = 12

/**
 * The number of the stretch plus a fraction, times its length: number 100 with a chance of 0.25
 * and stretches of 8 hours lies 802 hours after the epoch. As long as the fraction stays below 1,
 * a higher number means a later time, and numbersOf needs no sort.
 */
const timeOf = ({ seed }: Security, number: number, stretch: number) =>
  Math.floor((number + chance(seed, number)) * stretch)

/** The numbers of what has come out, newest first. */
function numbersOf(company: Security, now: number, stretch: number): number[] {
  const newest = Math.floor(now / stretch)
  // The newest stretch is still running, so its item may lie ahead and is held back until its time
  // has come. The second test leaves some stretches empty; it depends on seed and number but not
  // on the clock, so an item that is out stays out until it is too old.
  return Array.from({ length: Math.floor(OLDEST / stretch) }, (_, back) => newest - back).filter(
    (number) => timeOf(company, number, stretch) <= now && chance(throwDice(company.seed, number), 1) < 0.7,
  )
}

/** What a company has announced, newest first. */
export const papersOf = (company: Security, now: number) =>
  hasCompany(company)
    ? numbersOf(company, now, PAPERS).map((number) => ({
        number,
        time: timeOf(company, number, PAPERS),
        paper: pick(papers, company.seed, number),
      }))
    : []

/**
 * Read splits this at the dash and takes the first two parts, so the id of a security must not
 * hold a dash itself.
 */
const newsId = ({ id }: Security, number: number) => `${id}-${number}`
const hasCompany = ({ type3 }: Security) => type3 < FUNDS
/**
 * Ids come from requests and may name nothing that is listed, so callers check the result before
 * they use it.
 */
const find = (market: PracticeMarket, id: unknown) => {
  const { market: code, symbol } = splitId(id)
  return market.find(code, symbol)
}

function tell(market: PracticeMarket, company: Security, number: number) {
  // Story, partner and number are drawn from this one seed at the places 2, 3 and 4, and numbersOf
  // uses place 1. Changing a place changes what existing ids tell.
  const seed = throwDice(company.seed, number)
  const story = pick(stories, seed, 2)
  const industry = (company.sector && market.listOf(company.market, company.sector)) || []
  const others = industry.filter((one) => one !== company)
  // Without a sector, or alone in it, a company gets no partner. Its own name then fills $2, and
  // the related stocks are the company alone.
  const partner = story.hasPartner && others.length ? pick(others, seed, 3) : undefined
  const words = [company.name, partner?.name ?? company.name, String(2 + pickIndex(seed, 4, 9))]
  // Names are put into the reader's language along with the sentence around them. The pattern
  // takes a single digit, so $3% with the number 5 becomes 5%.
  const fill = (text: Text, language: number) =>
    textIn(text, language).replace(/\$(\d)/g, (_, place) => textIn(words[place - 1] ?? '', language))
  return { seed, story, fill, stocks: partner ? [company, partner] : [company] }
}

/** The news of a company, and what it has to announce. */
export function news({ market }: QuoteDesk, broker: Broker, watchLists: WatchLists): Service {
  function read(newsid: unknown) {
    const [id, number] = String(newsid).split('-')
    const company = find(market, id)
    // Stops here because the lines below need the seed of a company.
    if (!company) throw new Refusal(404007, 'There is no such article.')
    return { ...tell(market, company, Number(number)), time: timeOf(company, Number(number), NEWS) }
  }

  function announcementsOf(call: Call): NewsRecord[] {
    // Type 0, the default, lets all papers through, while 4 keeps those of type 4. The filter runs
    // before the cut, so index counts within the filtered list.
    const { stock, index = 0, num = 20, type = 0 } = call.params
    const company = find(market, stock)
    if (!company) return []
    const text = (text: Text) => textIn(text, languageOf(call.headers))
    // Mainland papers carry their date under a field of another name. In both cases it is the day
    // in UTC.
    const isMainland = company.market === 'sh' || company.market === 'sz'
    return papersOf(company, market.now())
      .filter(({ paper }) => !Number(type) || paper.type === Number(type))
      .slice(Number(index), Number(index) + Number(num))
      .map(({ number, time, paper }) => ({
        info_title: `${text(company.name)}: ${text(paper.title)}`,
        ann_link: onThisPort(`${SITE}/announcements/${company.id}/${number}`, call),
        [isMainland ? 'collect_dt' : 'info_pub_date']: new Date(time).toISOString().slice(0, 10),
      }))
  }

  function newsRecord(company: Security, number: number, { headers }: Call): NewsRecord {
    // A picture goes with the seeds that 3 divides. The time goes out in seconds, though timeOf
    // counts in milliseconds.
    const { story, fill, seed } = tell(market, company, number)
    return {
      newsid: newsId(company, number),
      title: fill(story.title, languageOf(headers)),
      release_time: Math.floor(timeOf(company, number, NEWS) / 1000),
      source: textIn(source, languageOf(headers)),
      picture_url: seed % 3 ? [] : [newsPicture(seed)],
    }
  }

  /** The news of the companies that everybody knows, newest first. */
  function headlines(code: string | undefined) {
    // No code takes all three indices, and a code that is not among them gives an empty list. An
    // index that is not found adds nothing.
    const leaders = LEADERS.filter(([name]) => !code || name === code).flatMap(([, market_, index]) => {
      const found = market.find(market_, index)
      return (found && market.membersOf(found)) ?? []
    })
    const companies = leaders.filter(hasCompany)
    const now = market.now()
    return companies
      .flatMap((company) =>
        numbersOf(company, now, NEWS)
          .slice(0, RECENT)
          .map((number) => ({ company, number, time: Math.floor(timeOf(company, number, NEWS) / 1000) })),
      )
      .sort((a, b) => b.time - a.time)
  }

  return {
    'GET /news-recommend/api/v1/recommendnewsbylang': (call) => {
      const { market: code, last_score } = call.params
      // The score of an article is its time in seconds, so the last one a client has marks where
      // the next page begins. Without it the page starts at the newest.
      const before = Number(last_score) || Infinity
      return {
        news_list: headlines(code as string | undefined)
          .filter(({ time }) => time < before)
          .slice(0, 20)
          .map(({ company, number, time }) => ({
            ...newsRecord(company, number, call),
            score: time,
          })),
      }
    },

    'GET /news-msgdisplay/api/v1/7x24list': (call) => {
      const { market: code, offset = 0, pagesize = 30, startstamp } = call.params
      // Includes the stamp itself, since pages advance by offset here. A client that keeps its
      // stamp does not get later news mixed into its pages.
      const until = Number(startstamp) || Infinity
      const language = languageOf(call.headers)
      return {
        newsletter_list: headlines(code as string)
          .filter(({ time }) => time <= until)
          .slice(Number(offset), Number(offset) + Number(pagesize))
          .map(({ company, number, time }): FlashNewsItem => {
            const { story, fill, stocks, seed } = tell(market, company, number)
            return {
              newsid: newsId(company, number),
              release_time: time,
              title: fill(story.title, language),
              content: fill(story.text, language),
              related_stocks: stocks.map(({ id }) => id).join('|'),
              marked_red: seed % 9 === 0,
            }
          }),
      }
    },

    'GET /news-relatedwithstock/api/v1/query/individualbylang': (call) => {
      const { stock, lastTime, pageSize = 20 } = call.params
      const company = find(market, stock)
      if (!company || !hasCompany(company)) return { news_list: [] }
      // Seconds from the client against milliseconds here. Release times are rounded down, so the
      // article that lastTime came from is not before it and is not sent again. A missing time
      // turns into NaN and then Infinity.
      const before = Number(lastTime) * 1000 || Infinity
      return {
        news_list: numbersOf(company, market.now(), NEWS)
          .filter((number) => timeOf(company, number, NEWS) < before)
          .slice(0, Number(pageSize))
          .map((number) => newsRecord(company, number, call)),
      }
    },

    /** Of the user's watch list; what he follows an index for are its companies. */
    'GET /news-relatedwithstock/api/v1/query/selfselectnewsbylang': forUser(broker, (user, call) => {
      const { articleId, pageSize = 30 } = call.params
      const { list = [] } = watchLists.get(user)?.group.find(({ gid }) => gid === 0) ?? {}
      // Symbols that are not found drop out, an index gives way to its members, and anything else
      // stands for itself.
      const companies = list
        .flatMap(({ market: code, symbol }) => market.find(code, symbol) ?? [])
        .flatMap((watched) => market.membersOf(watched) ?? watched)
      // A company may be watched itself and also belong to a watched index; the Set keeps its
      // articles from appearing twice.
      const all = [...new Set(companies)]
        .filter(hasCompany)
        .flatMap((company) => numbersOf(company, market.now(), NEWS).map((number) => ({ company, number })))
        .sort((a, b) => timeOf(b.company, b.number, NEWS) - timeOf(a.company, a.number, NEWS))
      // The page starts behind the last article the client has. An id that is not found gives -1,
      // so start is 0 and the list begins at the newest.
      const start = all.findIndex(({ company, number }) => newsId(company, number) === articleId) + 1
      return {
        news_list: all
          .slice(start, start + Number(pageSize))
          .map(({ company, number }) => newsRecord(company, number, call)),
      }
    }),

    'GET /news-newsdetail/api/v1/detail': ({ params, headers }): NewsDetailRecord => {
      const { story, fill, time } = read(params.newsid)
      const language = languageOf(headers)
      return {
        title: fill(story.title, language),
        source: textIn(source, language),
        release_time: Math.floor(time / 1000),
        content: [fill(story.text, language), textIn(ending, language)]
          .map((text) => `<p>${text}</p>`)
          .join(''),
      }
    },

    'GET /news-relatedwitharticle/api/v1/query/stock': ({ params, headers }) => ({
      list: read(params.articleId).stocks.map((stock) => {
        const reading = new Reading(stock, viewAt(market, 0, languageOf(headers)))
        // The answer below takes these four fields as present, so a field used there must be asked
        // for here.
        const row = quoteRow(reading, ['name', 'latestPrice', 'pctchng', 'priceBase'])
        return {
          market: stock.market,
          symbol: stock.symbol,
          name: row.name!,
          now: row.latestPrice!,
          roc: row.pctchng!,
          price_base: row.priceBase!,
        }
      }),
    }),

    'GET /news-basicinfo/api/v1/announcementinfo': (call) => ({ list: announcementsOf(call) }),
    'GET /news-basicinfo/api/v1/a/announcement': (call) => ({ list: announcementsOf(call) }),
  }
}
