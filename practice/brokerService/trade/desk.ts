/** Who trades, and what he asks for. */
import Decimal from 'decimal.js'
import type { Broker } from '../../broker/broker'
import { loggedIn } from '../../broker/request'
import type { Session } from '../../broker/sessions'
import type { Book } from '../../broker/trading/book'
import type { OrderType, Wish } from '../../broker/trading/order'
import { refuseTrade } from '../../broker/trading/refusals'
import { marketOf } from '../../broker/trading/venues'
import type { PracticeMarket, Security } from '../../market/market'
import { languageOf, type Call } from '../../service'
import type { Reader } from './orderRecords'

/** An answer from the account as it stands now. */
export const fromBook = (broker: Broker, answer: (reader: Reader, call: Call, session: Session) => unknown) =>
  loggedIn(broker, (session, call) => {
    if (!session.account) throw refuseTrade('noAccount')
    const book = broker.trading.bookOf(session.account)
    return answer({ book, language: languageOf(call.headers) }, call, session)
  })

interface Desk {
  book: Book
  /** Does something to the account; it may be done again when the clock is set back. */
  act(deed: (book: Book) => unknown): void
}

/** Changes the account, while trading is unlocked. The client learns only whether it worked. */
export const unlocked = (broker: Broker, change: (desk: Desk, call: Call, session: Session) => void) =>
  loggedIn(broker, (session, call) => {
    const { account } = session
    if (!account) throw refuseTrade('noAccount')
    // Account and lock are checked before change gets its desk, so a refused call does nothing to
    // the account.
    checkLock(broker, session, call)
    const { trading } = broker
    const desk: Desk = {
      book: trading.bookOf(account),
      act: (deed) => void trading.act(account, deed),
    }
    change(desk, call, session)
  })

/** Its customers are never asked for a trade password. */
const EDITION_WITHOUT_LOCK = '39'

/**
 * Returns quietly in three cases and throws in all others: a call with the x-zv-user-token header
 * from a user with secreFree, the edition without a lock, or an unlocked session. The flag alone
 * is not enough: without that header, such a user is treated like everybody else.
 */
function checkLock({ tradeAccess }: Broker, session: Session, { headers }: Call) {
  const isHosted = headers['x-zv-user-token'] !== undefined
  if (isHosted && session.user.secreFree) return
  if (headers['x-type'] === EDITION_WITHOUT_LOCK || tradeAccess.isUnlocked(session)) return
  // A session whose unlocking has run out gets a different reason from one that is merely locked.
  throw refuseTrade(tradeAccess.hasLapsed(session) ? 'lockedAgain' : 'locked')
}

export function findSecurity(market: PracticeMarket, { market: code, symbol }: Call['params']): Security {
  const place = marketOf(code)
  // An unknown market code gives no place and skips the search, so it ends in the same refusal as
  // an unknown symbol.
  const security = place && market.find(place, String(symbol))
  if (!security) throw refuseTrade('unknownStock')
  return security
}

/** A price as clients write it, as the market does. None: 0. */
export function readPrice(price: unknown, { priceBase }: Security): number {
  // Text may end in a bare point, so "12." passes, but ".5" and "-1" do not. A value that is
  // already a number passes here and is judged after scaling.
  const isNumber = typeof price === 'number' || /^\d+(\.\d*)?$/.test(String(price ?? ''))
  if (!isNumber) {
    if (price === undefined || price === null || price === '') return 0
    throw refuseTrade('badPrice')
  }
  // The market counts prices in whole units of the last decimal: with a priceBase of 3, 12.345
  // becomes 12345, while 12.3456 leaves a fraction and is refused, not rounded. Decimal keeps the
  // product exact, where plain numbers would turn 1.005 times 1000 into 1004.9999999999999.
  const scaled = new Decimal(price as number | string).times(10 ** priceBase)
  if (!scaled.isInteger() || scaled.isNegative()) throw refuseTrade('badPrice')
  return scaled.toNumber()
}

/**
 * Only security, side and price are checked here. Type, validity and period are mere casts, and a
 * quantity that is not a number becomes NaN, so the Wish is not yet known to be a valid order. In
 * the US market a missing period becomes N, and an expiry date is kept only with GTD.
 */
export function readWish(market: PracticeMarket, params: Call['params']): Wish {
  const security = findSecurity(market, params)
  if (params.entrustSide !== 'B' && params.entrustSide !== 'S') throw refuseTrade('notOffered')
  return {
    security,
    side: params.entrustSide,
    type: params.entrustProp as OrderType,
    price: readPrice(params.entrustPrice, security),
    quantity: Number(params.entrustQty),
    validity: (params.orderValidity ?? 'DAY') as Wish['validity'],
    expiryDate: params.orderValidity === 'GTD' ? String(params.orderExpiryDate ?? '') : null,
    period: (params.tradePeriod ?? (security.market === 'us' ? 'N' : undefined)) as Wish['period'],
    shortSell: params.shortSell === 'Y',
  }
}
