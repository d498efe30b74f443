import { $env } from '../core/env'
import { qdHttp } from './clients'

const service = qdHttp.createPrefix('/news-basicinfo')

/** Company and security information. */
export const newsBasicInfoApi = {
  aCompanyProfile: service.get($env.isSG ? '/api/v1/companyprofile' : '/api/v1/a/companyprofile'),
  announcement: service.get('/api/v1/a/announcement'),
  buyback: service.get('/api/v1/a/buyback'),
  dividendRecord: service.get('/api/v1/a/dividendrecord'),
  tenHolders: service.get('/api/v1/a/tenholders'),
  announcementInfo: service.get('/api/v1/announcementinfo'),
  companyProfile: service.get('/api/v1/companyprofile'),
  hkWarrant: service.get('/api/v1/hkwarrant'),
  industryCategoryStockNum: service.get('/api/v1/industrycategory/stocknum'),
  fetchStockDetail: service.get('/api/v1/stockdetail'),
  isValidSecurity: service.post('/api/v2/isvalidsecurity'),
}
