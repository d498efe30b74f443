import { qdHttp } from './clients'

const service = qdHttp.createPrefix('/quotes-dataservice-app')

/** Quotes, charts, rankings and lists. Prices are whole numbers, to be divided by 10 to the power of `priceBase`. */
export const quoteApi = {
  depthChart: service.post('/api/v1/depthchart'),
  depthOrderBook: service.post('/api/v1/depthorderbook'),
  optionAggregate: service.get('/api/v1/optionaggregate'),
  optionCalculator: service.get('/api/v1/optioncalculator'),
  optionDate: service.get('/api/v1/optiondate'),
  positionCost: service.get('/api/v1/positioncost'),
  statistic: service.get('/api/v1/statistic'),
  statisticDays: service.get('/api/v1/statisticdays'),
  statisticExchange: service.get('/api/v1/statisticexchange'),
  warrantIssuer: service.get('/api/v1/warrantissuer'),
  spreadTable: service.get('/api/v2-1/spreadtable'),
  capflow: service.get('/api/v2-2/capflow'),
  extquote: service.post('/api/v2-2/extquote'),
  rankList: service.post('/api/v2-2/rank'),
  scm: service.get('/api/v2-2/scm'),
  minCapflow: service.get('/api/v2/mincapflow'),
  optionChain: service.get('/api/v2/optionchain'),
  warrants: service.post('/api/v2/warrants'),
  tickV31: service.post('/api/v3-1/tick'),
  timeSharingV31: service.get('/api/v3-1/timesharing'),
  quoteDetail: service.post('/api/v3/detail'),
  getKlineData: service.get('/api/v3/kline'),
  tick: service.get('/api/v3/tick'),
  timeSharing: service.get('/api/v3/timesharing'),
}
