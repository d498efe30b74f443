import type { PositionRecord } from '../../net/trade/assetRecords'
import { tradeSwitches, type TradeFunctionSwitches } from '../../trade'
import { tradeTexts as t } from '../texts'

/** Before the markets of which positions are not wanted. */
const NO_MATCH = 'noMatch:'

/** What the broker can offer, by the codes of the positions' own markets. */
const markets: readonly { label: string; codes: string; switches: (keyof TradeFunctionSwitches)[] }[] = [
  { label: t.hkPositions, codes: 'HK', switches: ['trade_account_hk'] },
  { label: t.connectPositions, codes: 'HGT|SGT|CN', switches: ['trade_account_cn'] },
  { label: t.usPositions, codes: 'US', switches: ['trade_account_us'] },
  { label: t.bSharePositions, codes: 'SHB|SZB', switches: ['trade_account_b'] },
  { label: t.fundPositions, codes: 'FUND', switches: ['trade_account_of'] },
  { label: t.bondPositions, codes: 'BOND', switches: ['trade_account_bonds'] },
  { label: t.optionPositions, codes: 'OP', switches: ['option_stock_op'] },
  { label: t.digitalPositions, codes: 'OSL|HBL', switches: ['trade_account_osl', 'trade_account_hashkey'] },
]

/** Choices above the positions. A `value` names markets as `isIn` reads them; an empty one means all. */
export function positionMarkets(): { label: string; value: string }[] {
  const offered = markets.filter(({ switches }) => switches.some((name) => tradeSwitches()[name]))
  return [
    { label: t.allPositions, value: '' },
    ...offered.map(({ label, codes }) => ({ label, value: codes })),
    { label: t.otherPositions, value: NO_MATCH + offered.map(({ codes }) => codes).join('|') },
  ]
}

/** Whether a position belongs to a choice of markets. */
export function isIn(choice: string, { market }: Pick<PositionRecord, 'market'>): boolean {
  if (!choice) return true
  const isOther = choice.startsWith(NO_MATCH)
  const codes = (isOther ? choice.slice(NO_MATCH.length) : choice).split('|')
  return codes.includes(market) !== isOther
}
