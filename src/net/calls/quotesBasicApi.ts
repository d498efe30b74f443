import { listOrNone, recordOrNone } from '../../core/checked'
import { qdHttp } from '../http/clients'
import type { BuybackDetail, HoldingTrade, ShareholderDetail, SplitDetail } from '../records/companyRecords'
import type { Concept, SectorDirectory } from '../records/sectorDirectory'

/** Parameter of the calls about one stock: its stock id. */
interface OfStock {
  code: string
}

const service = qdHttp.createPrefix('/quotes-basic-service')

/** Shareholders, splits, buy-backs and concepts. */
export const quotesBasicApi = {
  shareholderDetail: service.get<OfStock, ShareholderDetail>('/api/v1/shareholder-detail', {
    check: recordOrNone([], {
      holdDetail: listOrNone(['holdSum', 'holdRatio']),
      holdChange: listOrNone(['holdSumChange', 'holdSum']),
    }),
  }),
  holdShareChange: service.get<OfStock, { holdChange?: HoldingTrade[] }>('/api/v1/hold-share-change', {
    check: recordOrNone([], { holdChange: listOrNone(['date', 'add', 'sub', 'open', 'close']) }),
  }),
  buybackDetail: service.get<OfStock, { buyback?: BuybackDetail[] }>('/api/v1/buyback-detail', {
    check: recordOrNone([], {
      buyback: listOrNone([
        'buyBackSum',
        'buyBackMoney',
        'highPrice',
        'lowPrice',
        'cumuBuyBackSum',
        'cumuBuyBackSumRatio',
      ]),
    }),
  }),
  fetchSplitCombDetail: service.get<OfStock, { splitCombShare?: SplitDetail[] }>(
    '/api/v1/split-comb-detail',
    { check: recordOrNone([], { splitCombShare: listOrNone() }) },
  ),
  /** The concepts of the mainland market. */
  conceptionStockNum: service.get<{ version_a: number }, SectorDirectory<'a', Concept>>(
    '/api/v1/conception-stocknum',
  ),
}
