import { qdHttp } from './clients'
import type { BuybackDetail, HoldingTrade, ShareholderDetail, SplitDetail } from './companyRecords'
import type { Concept, SectorDirectory } from './sectorDirectory'

/** Parameter of the calls about one stock: its stock id. */
interface OfStock {
  code: string
}

const service = qdHttp.createPrefix('/quotes-basic-service')

/** Shareholders, splits, buy-backs and concepts. */
export const quotesBasicApi = {
  shareholderDetail: service.get<OfStock, ShareholderDetail>('/api/v1/shareholder-detail'),
  holdShareChange: service.get<OfStock, { holdChange?: HoldingTrade[] }>('/api/v1/hold-share-change'),
  buybackDetail: service.get<OfStock, { buyback?: BuybackDetail[] }>('/api/v1/buyback-detail'),
  fetchSplitCombDetail: service.get<OfStock, { splitCombShare?: SplitDetail[] }>('/api/v1/split-comb-detail'),
  /** The concepts of the mainland market. */
  conceptionStockNum: service.get<{ version_a: number }, SectorDirectory<'a', Concept>>(
    '/api/v1/conception-stocknum',
  ),
}
