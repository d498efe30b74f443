/*
 * Lists the periods and price adjustments for the charts of the grid, with labels in the user's
 * language. Each period also carries the component that draws it: the two intraday ones have their
 * own, and those from one minute to a year share `KLineMiniChart`. The labels are worked out once,
 * when the module loads, so the language has to be known by then.
 */
import { FiveDayTimeshareChart, KLineMiniChart, TimeshareChart } from '../../chart'
import { $env } from '../../core/environment/env'
import { $t } from '../../core/texts/texts'
import { KLineDirection, KLineType } from '../../net/records/klineTypes'

const minutes = (type: KLineType, count: number) => {
  // The space belongs to the English label alone: 5 gives '5 mins' or '5分', and 1 gives '1 min'.
  const english = ` min${count > 1 ? 's' : ''}`
  return { value: type, label: `${count}${$env.isLangEn ? english : '分'}`, Chart: KLineMiniChart }
}

/** What every chart of the grid can show. */
export const KLineTypeList = [
  { value: KLineType.TIME_SHARING, label: $t(['分时', '分時', '1 Day']), Chart: TimeshareChart },
  { value: KLineType.TIME_SHARING_DAY5, label: $t(['5日', '5日', '5 Day']), Chart: FiveDayTimeshareChart },
  minutes(KLineType.KT_MIN1, 1),
  minutes(KLineType.KT_MIN5, 5),
  minutes(KLineType.KT_MIN15, 15),
  minutes(KLineType.KT_MIN30, 30),
  minutes(KLineType.KT_MIN60, 60),
  { value: KLineType.KT_DAY, label: $t(['日K', '日K', 'Day K-line']), Chart: KLineMiniChart },
  { value: KLineType.KT_WEEK, label: $t(['周K', '周K', 'Week K-line']), Chart: KLineMiniChart },
  { value: KLineType.KT_MONTH, label: $t(['月K', '月K', 'Month K-line']), Chart: KLineMiniChart },
  { value: KLineType.KT_MNT3, label: $t(['季K', '季K', 'Quarter K-line']), Chart: KLineMiniChart },
  { value: KLineType.KT_MNT12, label: $t(['年K', '年K', 'Year K-line']), Chart: KLineMiniChart },
]

export const directionList = [
  { value: KLineDirection.KD_FORWARD, label: $t(['前复权', '前復權', 'Adj Fwd']) },
  { value: KLineDirection.KD_NONE, label: $t(['不复权', '不復權', 'Actual']) },
  { value: KLineDirection.KD_BACKWARD, label: $t(['后复权', '後復權', 'Adj Bwd']) },
]
