import { formatText2Time } from '../../core/texts/dates'
import { formatPercent } from '../../core/texts/formatters'
import { useOptionalStore } from '../../core/session/optional'
import { analysisApi } from '../../net/calls/analysisApi'
import type { BrokerRanking } from '../../net/records/analysisRecords'
import { loadOrderEconomicName, shortNameOf } from '../../net/quotes/orderEconomicName'

/** A ranking of brokers. Without their names it would tell nothing. */
export async function loadRanking(query: Parameters<typeof analysisApi.queryBrokerList>[0]) {
  const [ranking] = await Promise.all([analysisApi.queryBrokerList(query), loadOrderEconomicName()])
  return ranking
}

/** The short name of a broker by its number as a participant in clearing. */
export function brokerName(code: string): string {
  const broker = useOptionalStore().brokerByParticipant.get(code)
  return broker ? shortNameOf(broker) : '--'
}

/** The service writes shares of the whole in hundredths of a percent. */
export const ratioText = (ratio?: number) => formatPercent(ratio)

export const timeText = (ranking?: BrokerRanking) =>
  formatText2Time(ranking?.latestTime && `${String(ranking.latestTime).slice(0, 12)}00`)

/** How long a bar is beside the longest. */
export const widthOf = (value = 0, largest = 0) => (largest ? `${(100 * value) / largest}%` : '0')
