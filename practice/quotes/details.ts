/*
 * Answers with quotes: rows of chosen fields for a list of stocks, and the price of a company's
 * second listing beside its first. Both requests get their view from the desk's viewOf, so the
 * user's rights in a security's market decide how old its prices are. For the second listing, the
 * kind of link between the two securities picks one of two helpers.
 */
import type { Security } from '../market/market'
import { readQuote } from '../market/quote'
import type { Service } from '../service'
import type { QuoteDesk } from './desk'
import { compareReceipt, premiumOfTwins } from './listedTwice'
import { percentOf } from './percent'
import { quoteRow } from './quoteFields'
import { Reading } from './reading'

interface StockId {
  market: string
  symbol: string
}

export const details = ({ market, find, viewOf }: QuoteDesk): Service => ({
  'POST /api/v3/detail': (call) => {
    const ids = (call.params.ids ?? []) as StockId[]
    const props = call.params.props as string[] | undefined
    // Ids that aren't listed drop out without a refusal, so the answer can be shorter than the
    // request.
    const securities = ids
      .map((id) => market.find(id.market, id.symbol))
      .filter((found) => found !== undefined)
    return {
      list: securities.map((security) => quoteRow(new Reading(security, viewOf(security, call)), props)),
    }
  },

  /** The company's other listing, which comes under `adr` whatever it is. */
  'POST /api/v2-2/extquote': (call) => {
    const { main, adr } = call.params as Record<'main' | 'adr', StockId>
    const [security, other] = [find({ ...main }), find({ ...adr })]
    // One time, from the rights to the other listing, serves both sides of the comparison.
    const { time } = viewOf(other, call)
    if (security.receipt?.other === other) return { adr: receiptQuote(security, time) }
    if (security.twin === other) return { ah: twinQuote(security, time) }
    return {}
  },
})

/** The prices of both listings share one scale here. */
const COMMON_BASE = 4
/**
 * Moves the decimal point: 12345 with base 3 is 12.345 and becomes 123450 with base 4.
 */
const rescale = (price: number, priceBase: number) => price * 10 ** (COMMON_BASE - priceBase)

function receiptQuote(security: Security, time: number) {
  const { other } = security.receipt!
  // convPrice and relaNetchng are in the scale of `share`, so they are rescaled with its base and
  // not with that of `other`.
  const { convPrice, relaNetchng, relaPctchng, share } = compareReceipt(security, time)
  const { price, preClose } = readQuote(other, time)
  return {
    priceBase: COMMON_BASE,
    latestPrice: rescale(price, other.priceBase),
    netchng: rescale(price - preClose, other.priceBase),
    pctchng: percentOf(price - preClose, preClose),
    convPrice: rescale(convPrice, share.priceBase),
    relaNetchng: rescale(relaNetchng, share.priceBase),
    relaPctchng,
  }
}

/**
 * Here prices keep the twin's own scale, which goes out with them as priceBase.
 */
function twinQuote(security: Security, time: number) {
  const { priceBase } = security.twin!
  const { price, preClose } = readQuote(security.twin!, time)
  return {
    priceBase,
    latestPrice: price,
    netchng: price - preClose,
    pctchng: percentOf(price - preClose, preClose),
    premium: premiumOfTwins(security, time),
  }
}
