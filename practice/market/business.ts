/** What a company does, who owns it, and what its shares have brought. */
import type { Text } from '../../src/core/texts/texts'
import { chance, throwDice } from './chance'
import type { Day } from './exchanges'
import { lastDividend } from './history'
import { chineseName, foreignName, joinNames } from './names'
import { FIRST_DAY, type Security } from './security'
import { sumUntil } from './tape'

/** A share of the whole, up to 1. */
export interface Part {
  name: Text
  share: number
}

type Names = readonly [Text, Text, Text]

const regions: Record<string, Names> = {
  hk: [
    ['中国内地', '中國內地', 'Mainland China'],
    ['香港', '香港', 'Hong Kong'],
    ['海外', '海外', 'Overseas'],
  ],
  us: [
    ['美国', '美國', 'United States'],
    ['欧洲', '歐洲', 'Europe'],
    ['亚太', '亞太', 'Asia Pacific'],
  ],
  sg: [
    ['新加坡', '新加坡', 'Singapore'],
    ['东南亚', '東南亞', 'South-East Asia'],
    ['其他', '其他', 'Other'],
  ],
}
const mainlandRegions: Names = [
  ['华东', '華東', 'East China'],
  ['华南', '華南', 'South China'],
  ['海外', '海外', 'Overseas'],
]

/** Divides all in as many parts as there are names, the largest first. */
function divide([one, two, three]: Names, seed: number): [Part, Part, Part] {
  const first = 0.5 + 0.3 * chance(seed, 1)
  const second = (1 - first) * (0.5 + 0.4 * chance(seed, 2))
  return [
    { name: one, share: first },
    { name: two, share: second },
    { name: three, share: 1 - first - second },
  ]
}

export function businessOf({ market, fate, seed }: Security, industry: Text) {
  const [simplified, traditional, english] = industry
  return {
    chairman: chineseName(throwDice(fate, 70) % 1600),
    description: [
      `公司主要从事${simplified}业务，在境内外设有研发、销售及服务网络，并为企业客户提供配套方案。`,
      `公司主要從事${traditional}業務，在境內外設有研發、銷售及服務網絡，並為企業客戶提供配套方案。`,
      `The company is active in ${english}, with its own development, sales and service at home and abroad.`,
    ] satisfies Text,
    lines: divide(
      [
        joinNames(industry, ['产品', '產品', 'products']),
        joinNames(industry, ['服务', '服務', 'services']),
        ['其他', '其他', 'Other'],
      ],
      throwDice(fate, 71),
    ),
    regions: divide(regions[market] ?? mainlandRegions, throwDice(fate, 72)),
    /** For companies that are older than the practice market. */
    listed: FIRST_DAY + (seed % 200),
  }
}

/** The ten largest, largest first. What trades freely is not theirs, but for the small holdings of funds. */
export function holdersOf({ fate, free, issuedShares }: Security) {
  const firm: Text = ['投资', '投資', 'Capital']
  let left = 1 - free
  const holders = Array.from({ length: 10 }, (_, place) => {
    const seed = throwDice(fate, 80 + place)
    const isFirm = chance(seed, 1) < 0.7
    const share = left * (place < 9 ? 0.35 + 0.2 * chance(seed, 2) : 0.5)
    left -= share
    const name = isFirm ? joinNames(foreignName(seed % 3000), firm) : chineseName(seed % 1600)
    return { name, isFirm, share, change: share * 0.05 * (chance(seed, 3) - 0.5) }
  })
  return { holders, accounts: Math.ceil((issuedShares * free) / (2000 + 30_000 * chance(fate, 79))) }
}

const YEAR = 250

/** Those of the last years, newest first, in the share's price units. */
export function dividendsOf(security: Security, today: Day): { day: Day; amount: number }[] {
  const { dividend, firstDay, lastDay } = security
  if (!dividend.yield) return []
  const last = Math.min(today, lastDay)
  const newest = last - ((last + dividend.phase) % YEAR)
  return Array.from({ length: 8 }, (_, back) => newest - back * YEAR)
    .filter((day) => day > firstDay)
    .map((day) => ({ day, amount: lastDividend(security, day) }))
}

/** Some companies buy their own shares now and then, at the prices of the day. */
export function buybacksOf(security: Security, today: Day) {
  const { fate, ladder, lot } = security
  if (chance(fate, 75) > 0.4) return []
  return Array.from({ length: 40 }, (_, back) => today - 1 - back)
    .filter((day) => chance(throwDice(fate, day), 76) < 0.3)
    .flatMap((day) => {
      const sum = sumUntil(security, day)
      if (!sum) return []
      const units = Math.ceil(sum.volume * 0.02)
      const amount = Math.round((sum.amount / sum.volume) * units * lot)
      return [
        { day, shares: units * lot, amount, high: ladder.priceAt(sum.high), low: ladder.priceAt(sum.low) },
      ]
    })
}
