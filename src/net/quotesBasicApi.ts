import { qdHttp } from './clients'

const service = qdHttp.createPrefix('/quotes-basic-service')

/** Shareholders, splits and buy-backs. */
export const quotesBasicApi = {
  buybackDetail: service.get('/api/v1/buyback-detail'),
  conceptionStockNum: service.get('/api/v1/conception-stocknum'),
  holdShareChange: service.get('/api/v1/hold-share-change'),
  shareholderDetail: service.get('/api/v1/shareholder-detail'),
  fetchSplitCombDetail: service.get('/api/v1/split-comb-detail'),
}
