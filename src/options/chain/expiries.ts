import { ExpirySeries, type OptionExpiryDate } from '../../net/optionChain'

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
