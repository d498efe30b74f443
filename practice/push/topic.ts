import type { PracticeMarket, Security } from '../market/market'

/** What a client subscribes: a kind of news about one security. */
export interface Topic {
  text: string
  kind: string
  security: Security
  /** What stands behind the symbol: ".full", ".d.fw", ".merge|d=10" … */
  details: string[]
}

/** Symbols of US indices begin with a point. */
const FORM = /^q\.(\w+)\.v2\.([a-z]+)\.(\.?[^.|]+)(.*)$/

export function readTopic(text: string, market: PracticeMarket): Topic | undefined {
  const [, kind, code, symbol, rest] = text.match(FORM) ?? []
  if (!kind || !code || !symbol || rest === undefined) return undefined
  const security = market.find(code, symbol)
  return security && { text, kind, security, details: rest.split(/[.|]/).filter(Boolean) }
}
