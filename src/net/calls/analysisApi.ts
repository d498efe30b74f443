import { listOrNone, recordOrNone } from '../../core/checked'
import type {
  AnalysisDay,
  AnalysisPage,
  BrokerHoldingDay,
  BrokerRank,
  BrokerRanking,
  ConnectChange,
  ConnectHoldingDay,
  OfStock,
  PageQuery,
  RankedBroker,
  ShortSellingDay,
} from '../records/analysisRecords'
import { qdHttp } from '../http/clients'

const service = qdHttp.createPrefix('/quotes-analysis-app')

const days = <Day extends AnalysisDay>(...numbers: (keyof Day)[]) => ({
  check: recordOrNone<AnalysisPage<Day>>(['priceBase'], {
    list: listOrNone(['open', 'close', 'pctchng', 'netchng', ...numbers]),
  }),
})
const brokers = listOrNone<RankedBroker>(['holdVolume', 'holdRatio'])

/** What the Hong Kong exchange publishes about who trades and holds a stock. */
export const analysisApi = {
  queryBrokerList: service.get<OfStock & { type: BrokerRank }, BrokerRanking>('/api/v1/broker/list', {
    check: recordOrNone(['brokerCount', 'totalHoldRatio'], { blist: brokers, slist: brokers }),
  }),
  queryBrokerHistory: service.get<PageQuery & { brokerCode: string }, AnalysisPage<BrokerHoldingDay>>(
    '/api/v1/broker/history',
    days('holdVolume', 'holdRatio', 'changeVolume', 'changeRatio'),
  ),
  querySellingRatio: service.get<PageQuery, AnalysisPage<ShortSellingDay>>(
    '/api/v1/sellingratio',
    days('shortShares', 'shortSharesPct', 'volume'),
  ),
  queryHshkConnRatioList: service.get<PageQuery, AnalysisPage<ConnectHoldingDay>>(
    '/api/v1/hshkconnratio/list',
    days('scmHoldings', 'holdRatio', 'netPurchaseAmount'),
  ),
  queryHshkConnRatioChange: service.get<OfStock, { priceBase: number; list?: ConnectChange[] }>(
    '/api/v1/hshkconnratio/change',
    {
      check: recordOrNone(['priceBase'], {
        list: listOrNone(['dateType', 'changeVolume', 'changeAmount', 'changeRatio']),
      }),
    },
  ),
}
