import type { Text } from '../../src/core/texts/texts'
import { throwDice } from './chance'

/** Codes that people try first. The practice companies behind them are invented like all others. */
export const familiarCodes = {
  hk: (
    '00700 09988 03690 01810 00005 00941 01299 00388 02318 00939 01398 03988 00883 00857 01211 09618 01024 ' +
    '02020 00001 00016 00027 00066 00175 00267 00002 00003 00006 00011 00012 00017 00101 00241 00285 00288 ' +
    '00291 00316 00322 00386 00669 00688 00762 00823 00868 00881 00960 00968 00981 00992 01038 01093'
  ).split(' '),
  us: (
    'AAPL MSFT NVDA GOOGL AMZN META TSLA BABA PDD JD NFLX AMD INTC NIO XPEV LI BIDU KO DIS BA JPM V WMT ' +
    'COST PEP ORCL CSCO QCOM UBER PLTR GOOG'
  ).split(' '),
  sh: '600519 601318 600036 601398 600900 600000 600030 601012 600276 601888'.split(' '),
  sz: '000001 000858 002594 000333 000002 002475 000651 002415 000725 002230'.split(' '),
  sg: 'D05 O39 U11 Z74 C6L S68 Y92 F34 BN4 C38U'.split(' '),
}

type Range = [from: number, to: number]

/** So many codes, the given ones first, the others from all over the ranges that the exchange uses. */
export function numberCodes(count: number, familiar: string[], ...ranges: [Range, ...Range[]]): string[] {
  const digits = ranges[0][1] < 100_000 && familiar[0]?.length !== 6 ? 5 : 6
  const all = ranges
    .flatMap(([from, to]) => Array.from({ length: to - from }, (_, i) => from + i))
    .sort((a, b) => throwDice(7, a) - throwDice(7, b))
    .map((number) => String(number).padStart(digits, '0'))
  return [...new Set([...familiar, ...all])].slice(0, count)
}

/** Codes from the letters of the names, after the given ones. */
export function letterCodes(companies: { name: Text }[], familiar: string[]): string[] {
  const codes = new Set(familiar)
  for (const { name } of companies.slice(familiar.length)) {
    const letters = name[2]!.toUpperCase().replace(/[^A-Z]/g, '')
    const short = letters[0] + letters.slice(1).replace(/[AEIOUY]/g, '')
    const candidates = [3, 4, 5].map((length) => short.slice(0, length))
    let code = candidates.find((one) => !codes.has(one))
    for (let i = 0; !code; i++) {
      const other = short.slice(0, 2) + String.fromCharCode(65 + (i % 26), 65 + Math.floor(i / 26))
      if (!codes.has(other)) code = other
    }
    codes.add(code)
  }
  return [...codes]
}
