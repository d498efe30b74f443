import { formatDate } from '../../../core/texts/dates'
import { formatBigNumber, formatPercent } from '../../../core/texts/formatters'
import { $t } from '../../../core/texts/texts'
import type { GrowthMode, StatementColumn, StatementList } from '../../../net/calls/financialApi'
import { figureOf } from '../../finance/figure'
import type { StatementKind } from '../../finance/statements'
import { bank } from './forms/bank'
import type { StatementForm } from './forms/form'
import { general } from './forms/general'
import { hkUs } from './forms/hkUs'
import { insurer } from './forms/insurer'
import { securitiesFirm } from './forms/securitiesFirm'

/** By the service's code for the kind of company. */
const mainlandForms: Record<number, StatementForm> = { 1: general, 2: bank, 3: insurer, 4: securitiesFirm }

/** By the service's code for the unit. With any other code, no amount could be told. */
const scales: Record<number, number> = { 0: 1, 1: 1e3, 2: 1e6 }

/** 0: as the company reports. */
export const Currency = { base: 0, cny: 1, usd: 2, hkd: 3 } as const
export type Currency = (typeof Currency)[keyof typeof Currency]

const rateFields: Record<number, string> = {
  [Currency.cny]: 'usd_to_cny',
  [Currency.hkd]: 'usd_to_hkd',
}

/** Its value in another currency, at the rates of its period. Without them there is none. */
function convert(value: number, fin: StatementColumn['fin'], currency: Currency): number | undefined {
  if (currency === Currency.base) return value
  const toDollar = figureOf(fin.usd_to_curr_currency)
  const rate = currency === Currency.usd ? 1 : figureOf(fin[rateFields[currency]!])
  // Small figures are told with all their decimals: a division makes many.
  return toDollar && rate ? Number(((value / toDollar) * rate).toFixed(4)) : undefined
}

interface Look {
  isMainland: boolean
  currency: Currency
  growth: GrowthMode
}

/** Line by line, with the value and the growth of each of the columns. */
export function statementRows(
  kind: StatementKind,
  { compinfo }: StatementList,
  columns: StatementColumn[],
  { isMainland, currency, growth }: Look,
) {
  const form = isMainland ? (mainlandForms[compinfo?.comp_type_code ?? 1] ?? general) : hkUs
  const unit = scales[compinfo?.crncy_unit ?? 0]
  return form[kind].map(([field, [simplified, traditional, english = traditional]]) => ({
    label: $t([simplified, traditional, english]),
    cells: columns.map((column) => {
      const value = field ? figureOf(column.fin[field]) : undefined
      // Per share, a figure has the same size whatever the unit of the amounts.
      const scale = isPerShare(field) ? 1 : unit
      const amount = value && scale && convert(value * scale, column.fin, currency)
      const rate = field ? figureOf(column[growth]?.[`${field}_yoy`]) : undefined
      return {
        value: amount || undefined,
        text: amount ? formatBigNumber(amount) : '--',
        rate,
        growth: formatPercent(rate, { divisor: 1 }),
      }
    }),
  }))
}

const isPerShare = (field: string) => field.startsWith('s_fa_eps')

/** The last day of a period, by the field that tells it for the market. */
export const endOf = ({ fin }: StatementColumn, isMainland: boolean) =>
  formatDate(isMainland ? fin.report_period || fin.ReportPeriod : fin.end_date)
