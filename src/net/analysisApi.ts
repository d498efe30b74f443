import type {
  AnalysisPage,
  BrokerHoldingDay,
  BrokerRank,
  BrokerRanking,
  ConnectChange,
  ConnectHoldingDay,
  OfStock,
  PageQuery,
  ShortSellingDay,
} from './analysisRecords'
import { qdHttp } from './clients'

const service = qdHttp.createPrefix('/quotes-analysis-app')

/** What the Hong Kong exchange publishes about who trades and holds a stock. */
export const analysisApi = {
  queryBrokerList: service.get<OfStock & { type: BrokerRank }, BrokerRanking>('/api/v1/broker/list'),
  queryBrokerHistory: service.get<PageQuery & { brokerCode: string }, AnalysisPage<BrokerHoldingDay>>(
    '/api/v1/broker/history',
  ),
  querySellingRatio: service.get<PageQuery, AnalysisPage<ShortSellingDay>>('/api/v1/sellingratio'),
  queryHshkConnRatioList: service.get<PageQuery, AnalysisPage<ConnectHoldingDay>>(
    '/api/v1/hshkconnratio/list',
  ),
  queryHshkConnRatioChange: service.get<OfStock, { priceBase: number; list?: ConnectChange[] }>(
    '/api/v1/hshkconnratio/change',
  ),
}
