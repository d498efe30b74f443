import { number, type Check } from '../../core/checked'
import type { Tick } from './quotePush'
import type { BrokerQueue, MarketState, QuoteRow, StockName } from '../records/quoteRow'

type TextField<Part> = {
  [Name in keyof Part]-?: NonNullable<Part[Name]> extends string ? Name : never
}[keyof Part]

type Texts =
  | TextField<QuoteRow>
  | TextField<StockName>
  | TextField<MarketState>
  | TextField<BrokerQueue['askBroker'][number]>
  | TextField<Tick>

/** The texts in quotes, bars and trades. The id of a trade goes back as it came. */
const texts: Record<Texts | 'code' | 'id', true> = {
  ...{ market: true, symbol: true, name: true, code: true, id: true },
  ...{ desc: true, Id: true, _fetch_type: true },
}

/** Whatever else they tell is a number, and may be written as text. It is read in its place: thousands come a second. */
export function readFigures<Part>(part: Part): Part {
  if (Array.isArray(part)) {
    for (const entry of part) readFigures(entry)
    return part
  }
  for (const name in part) {
    const value = part[name]
    if (typeof value === 'string') {
      if (!(name in texts)) part[name] = number(value) as Part[typeof name]
    } else if (typeof value === 'object') readFigures(value)
  }
  return part
}

export const withFigures =
  <Part>(check: Check<Part>): Check<Part> =>
  (value) =>
    readFigures(check(value))
