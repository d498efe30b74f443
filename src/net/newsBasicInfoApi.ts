import { $env } from '../core/env'
import { qdHttp } from './clients'
import type {
  CompanyProfile,
  HolderReport,
  MainlandBuyback,
  MainlandDividend,
  SecurityActions,
  WarrantFacts,
} from './companyRecords'
import type { NewsRecord } from './newsApi'
import type { Industry, SectorDirectory } from './sectorDirectory'

/** Parameter of the calls about one security: its stock id. */
interface OfStock {
  stock: string
}

interface AnnouncementQuery extends OfStock {
  /** How many are there already, and how many more are wanted. */
  index: number
  num: number
  type?: number
}

interface Validity {
  market: string
  symbol: string
  /** Still listed. */
  isValid: boolean
}

const service = qdHttp.createPrefix('/news-basicinfo')

/** Company and security information. Paths with "/a/" are about mainland stocks. */
export const newsBasicInfoApi = {
  companyProfile: service.get<OfStock, CompanyProfile>('/api/v1/companyprofile'),
  aCompanyProfile: service.get<OfStock, CompanyProfile>(
    $env.isSG ? '/api/v1/companyprofile' : '/api/v1/a/companyprofile',
  ),
  fetchStockDetail: service.get<OfStock, SecurityActions>('/api/v1/stockdetail'),
  announcementInfo: service.get<AnnouncementQuery, { list?: NewsRecord[] }>('/api/v1/announcementinfo'),
  announcement: service.get<AnnouncementQuery, { list?: NewsRecord[] }>('/api/v1/a/announcement'),
  buyback: service.get<OfStock, MainlandBuyback[]>('/api/v1/a/buyback'),
  dividendRecord: service.get<OfStock, { list?: MainlandDividend[] }>('/api/v1/a/dividendrecord'),
  tenHolders: service.get<
    OfStock & { holder_category: number; last_date: number },
    { list?: HolderReport[] }
  >('/api/v1/a/tenholders'),
  hkWarrant: service.get<{ stocks: string }, { list?: WarrantFacts[] }>('/api/v1/hkwarrant'),
  /** The industries of each market. */
  industryCategoryStockNum: service.get<
    Record<'version_a' | 'version_hk' | 'version_us' | 'version_sg', number>,
    SectorDirectory<'a' | 'hk' | 'us' | 'sg', Industry>
  >('/api/v1/industrycategory/stocknum'),
  isValidSecurity: service.post<{ list: Omit<Validity, 'isValid'>[] }, { list: Validity[] }>(
    '/api/v2/isvalidsecurity',
  ),
}
