/** What an order must fulfil before the broker takes it. */
import type { OrderValidity } from '../../../src/net/trade/orderRecords'
import { connectLinks, isGrey, supportsNight } from '../../market/permissions'
import { hasEnded } from '../../market/tape'
import type { Book } from './book'
import { convert } from './money'
import { isMarketOrder, orderTypesIn, type Order, type Wish } from './order'
import { amountOf, isOnLadder, priceNow, REACH } from './prices'
import { mostToBuy, mostToClose, mostToSell, mostToShort } from './quantities'
import { refuseTrade, type TradeReason } from './refusals'
import { venueOf } from './venues'

const validities: OrderValidity[] = ['DAY', 'GTC', 'GTD', 'FOK', 'FAK']

/** For so many days an order may stand. */
export const MOST_DAYS = 90
const DAY = 86_400_000

/** In Hong Kong dollars. */
const LARGE = 500_000

function must(isRight: unknown, reason: TradeReason): asserts isRight {
  if (!isRight) throw refuseTrade(reason)
}

/** Everything about an order but whether the account can pay for it. */
export function checkTerms({ now }: Pick<Book, 'now'>, wish: Wish) {
  const { security, type, price, quantity, validity, period } = wish
  const { code } = venueOf(security)
  const isForDay = isMarketOrder(wish) || type === 'AL' || period === 'NT'
  const today = security.hours.dayAt(now)
  must(security.type3 < 60_000 && security.firstDay <= today && !hasEnded(security, now), 'notTradable')
  must(!['HGT', 'SGT'].includes(code) || wish.side === 'S' || connectLinks(security), 'notTradable')
  must(orderTypesIn[code]?.includes(type), 'notOffered')
  must(!isForDay || validity === 'DAY', 'notOffered')
  must((period === 'G') === isGrey(security) && (period !== 'G' || type === 'LMT'), 'notOffered')
  must(period !== 'NT' || (supportsNight(security) && type === 'LMT'), 'notOffered')
  must(isMarketOrder(wish) || isOnLadder(security, price), 'badPrice')
  must(Number.isInteger(quantity) && quantity > 0, 'badQuantity')
  checkValidity({ now }, wish)
}

/** How long it may stand. */
export function checkValidity(
  { now }: Pick<Book, 'now'>,
  { validity, expiryDate }: Pick<Wish, 'validity' | 'expiryDate'>,
) {
  must(validities.includes(validity), 'notOffered')
  if (validity === 'GTD') must(isDateOffered(expiryDate, now), 'badDate')
}

function isDateOffered(date: string | null, now: number): boolean {
  const ends = /^\d{4}-\d\d-\d\d$/.test(date ?? '') ? Date.parse(`${date}T23:59:59+08:00`) : NaN
  return ends >= now && ends <= now + MOST_DAYS * DAY
}

/** `old`: the order that is amended. What it holds is free for the new terms of its open part. */
export function checkFunds(book: Book, wish: Wish, old?: Order) {
  const { security, side, price, quantity, shortSell } = wish
  const isWhole = quantity % security.lot === 0
  if (side === 'B') {
    must(isWhole, 'badQuantity')
    if (shortSell) must(quantity <= mostToClose(book, security, old), 'notSoShort')
    else must(quantity <= mostToBuy(book, security, price, old), 'noMoney')
  } else if (shortSell) {
    const most = mostToShort(book, security, price, old)
    must(isWhole, 'badQuantity')
    must(most > 0, 'noShort')
    must(quantity <= most, 'noMoney')
  } else {
    const most = mostToSell(book, security, old)
    must(quantity <= most, 'noShares')
    // An odd lot can only go with all the rest.
    must(isWhole || quantity === most, 'badQuantity')
  }
}

/** What the customer should think about once more. */
export function doubtsAbout({ now }: Pick<Book, 'now'>, wish: Wish): TradeReason[] {
  const { security, side, price, quantity } = wish
  const market = priceNow(security, now)
  const worse = side === 'B' ? price / market - 1 : 1 - price / market
  const amount = convert(amountOf(price, quantity, security), venueOf(security).currency, 'HKD')
  return [
    ...(!isMarketOrder(wish) && worse > REACH ? (['farPrice'] as const) : []),
    ...(amount.gt(LARGE) ? (['largeOrder'] as const) : []),
  ]
}
