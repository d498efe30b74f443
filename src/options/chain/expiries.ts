import { ExpirySeries, type OptionExpiryDate } from '../../net/records/optionChain'

/** A day on which both the weekly and the monthly options end stands in the list once for each, these first. */
export const separateSeries = (list: readonly OptionExpiryDate[]) =>
  list.flatMap((expiry) =>
    expiry.maturityPeriodType === ExpirySeries.both
      ? [ExpirySeries.standard, ExpirySeries.weekly].map((series) => ({
          ...expiry,
          maturityPeriodType: series,
        }))
      : [expiry],
  )

/** Tells expiries apart, also in addresses: "2_20240119". */
export const expiryKey = ({ maturityPeriodType, maturityDate }: OptionExpiryDate) =>
  `${maturityPeriodType}_${maturityDate}`

/** The expiry of an option. Where the weekly and the monthly ones end on the same day, the weekly have a W in their codes. */
export function expiryOfOption(
  code: string,
  list: readonly OptionExpiryDate[],
): OptionExpiryDate | undefined {
  const [, letters, day] = /^(.*?)(\d{6})[CP]\d+$/.exec(code) ?? []
  const series = letters?.endsWith('W') ? ExpirySeries.weekly : ExpirySeries.standard
  const sameDay = list.filter(({ maturityDate }) => day && String(maturityDate).endsWith(day))
  return sameDay.find(({ maturityPeriodType }) => maturityPeriodType === series) ?? sameDay[0]
}
