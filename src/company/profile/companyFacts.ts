import { formatText2Time } from '../../core/texts/dates'
import { formatPercent } from '../../core/texts/formatters'
import type { CompanyProfile, CompositionRow } from '../../net/records/companyRecords'
import { newsBasicInfoApi } from '../../net/calls/newsBasicInfoApi'
import { figureOf } from '../finance/figure'
import { currencyName } from '../finance/reports'
import { isMainlandStock } from '../sections'

export const loadProfile = (stock: string) =>
  (isMainlandStock(stock) ? newsBasicInfoApi.aCompanyProfile : newsBasicInfoApi.companyProfile)({ stock })

/** What a company is, under whichever names its market's records have it. */
export function factsOf({ profile = {} }: CompanyProfile) {
  return {
    name: profile.comp_name ?? profile.company_name ?? '',
    listed: formatText2Time(profile.listed_date, 'date') || profile.list_date?.slice(0, 10) || '--',
    chairman: profile.chairman || '--',
    brief: profile.comp_brief ?? profile.company_brief_text ?? '',
    mainBusiness: profile.main_business ?? '',
    industry: profile.industry_name ?? profile.industry_desc ?? '',
    industryChange: figureOf(profile.industry_pctchng ?? profile.pctchng),
  }
}

/** A change in hundredths of a percent, with no more decimals than it has. None: nothing is known. */
export const changeText = (change: number | undefined) => {
  const figure = figureOf(change)
  return figure ? `${figure / 100}%` : '--'
}

export const revenueOf = ({ operating_income, business_income }: CompositionRow) =>
  figureOf(operating_income) || figureOf(business_income)

interface Proportions {
  proportion?: number
  business_income_rate?: number
}

/** A share in percent, from the first field that has one. */
export const proportionOf = (row: Proportions) =>
  figureOf(row.proportion) || figureOf(row.business_income_rate)
export const proportionText = (row: Proportions) => formatPercent(proportionOf(row), { divisor: 1 })

/** In which money, and of which year, a company tells where its revenue comes from. */
export function reportOf([first]: CompositionRow[]) {
  return {
    currency: currencyName(first?.crncy_code ?? first?.trading_curr_name),
    year: String(first?.report_period ?? first?.year ?? '').slice(0, 4),
  }
}
