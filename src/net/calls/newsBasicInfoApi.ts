import { listOrNone, recordOrNone } from '../../core/checked'
import { $env } from '../../core/environment/env'
import { qdHttp } from '../http/clients'
import type {
  CompanyProfile,
  HolderReport,
  MainlandBuyback,
  MainlandDividend,
  SecurityActions,
  WarrantFacts,
} from '../records/companyRecords'
import type { NewsRecord } from './newsApi'
import type { Industry, SectorDirectory } from '../records/sectorDirectory'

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

const profile = {
  check: recordOrNone<CompanyProfile>([], {
    profile: recordOrNone(['industry_pctchng', 'pctchng']),
    conception: listOrNone(['conception_pctchng']),
    maincompbus: listOrNone(['business_income', 'operating_income', 'proportion', 'business_income_rate']),
    maincomparea: listOrNone(['business_income', 'operating_income', 'proportion', 'business_income_rate']),
    toptenshareholders: listOrNone([
      'held_shares_volume',
      'proportion',
      'business_income_rate',
      'hold_type',
      'shareholding_change',
    ]),
    holder: recordOrNone([
      'holder_num',
      'holding_each',
      'top_share_holding_rate',
      'pledge_num',
      'share_holding_rate',
      'float_holding_rate',
      'organ_holding_rate',
    ]),
  }),
}
const announcements = { check: recordOrNone<{ list?: NewsRecord[] }>([], { list: listOrNone() }) }

/** Company and security information. Paths with "/a/" are about mainland stocks. */
export const newsBasicInfoApi = {
  companyProfile: service.get<OfStock, CompanyProfile>('/api/v1/companyprofile', profile),
  aCompanyProfile: service.get<OfStock, CompanyProfile>(
    $env.isSG ? '/api/v1/companyprofile' : '/api/v1/a/companyprofile',
    profile,
  ),
  fetchStockDetail: service.get<OfStock, SecurityActions>('/api/v1/stockdetail', {
    check: recordOrNone([], {
      dividend: listOrNone(),
      buyback: listOrNone(['buy_back_sum', 'buy_back_money']),
      splitshare: listOrNone(),
    }),
  }),
  announcementInfo: service.get<AnnouncementQuery, { list?: NewsRecord[] }>(
    '/api/v1/announcementinfo',
    announcements,
  ),
  announcement: service.get<AnnouncementQuery, { list?: NewsRecord[] }>(
    '/api/v1/a/announcement',
    announcements,
  ),
  buyback: service.get<OfStock, MainlandBuyback[]>('/api/v1/a/buyback', {
    check: listOrNone(['buy_back_sum', 'buy_back_money', 'top_price', 'floor_price']),
  }),
  dividendRecord: service.get<OfStock, { list?: MainlandDividend[] }>('/api/v1/a/dividendrecord', {
    check: recordOrNone([], { list: listOrNone() }),
  }),
  tenHolders: service.get<
    OfStock & { holder_category: number; last_date: number },
    { list?: HolderReport[] }
  >('/api/v1/a/tenholders', {
    check: recordOrNone([], {
      list: listOrNone([], { holder: listOrNone(['holding_count', 'holding_rate']) }),
    }),
  }),
  hkWarrant: service.get<{ stocks: string }, { list?: WarrantFacts[] }>('/api/v1/hkwarrant', {
    check: recordOrNone([], {
      list: listOrNone([
        'warrant_character',
        'settlement_mode',
        'exercise_price',
        'price_ceiling',
        'price_floor',
        'recovery_price',
        'ent_ratio',
        'issue_vol',
        'days_remain',
      ]),
    }),
  }),
  /** The industries of each market. */
  industryCategoryStockNum: service.get<
    Record<'version_a' | 'version_hk' | 'version_us' | 'version_sg', number>,
    SectorDirectory<'a' | 'hk' | 'us' | 'sg', Industry>
  >('/api/v1/industrycategory/stocknum'),
  isValidSecurity: service.post<{ list: Omit<Validity, 'isValid'>[] }, { list: Validity[] }>(
    '/api/v2/isvalidsecurity',
  ),
}
