import { listOrNone, record, recordOrNone } from '../../core/checked'
import { jyHttp } from '../http/clients'
import type { CredentialRequest } from '../records/objectStore'

/** `area` is the dialling code with "+"; the names are in three languages. */
export type CountryArea = Record<'area' | 'cn' | 'hk' | 'en', string>

export interface AppUpdate {
  update: boolean
  versionNo: string
  content: string
  filePath: string
  updateMode: number
  times: number
  seconds: number
}

const countries = listOrNone<CountryArea>([], {}, ['area'])

const service = jyHttp.createPrefix('/config-manager')

/** What the platform configures for all brokers. */
export const configApi = {
  checkAppUpdate: service.get<{ channel: 'pcDefaultChannel' }, AppUpdate>('/api/check-app-update/v1', {
    check: recordOrNone(['updateMode', 'times', 'seconds']),
  }),
  getAppGrayConfig: service.post<object, { grayConfigRegisterFlag: number }>('/api/get-app-gray-config/v1', {
    check: recordOrNone(['grayConfigRegisterFlag']),
  }),
  getAppSystem: service.post('/api/get-app-system/v1'),
  getCountryArea: service.post<
    { version: 0 },
    { commonCountry: CountryArea[]; othersCountry: CountryArea[] }
  >('/api/get-country-area/v1', {
    check: record({ commonCountry: countries, othersCountry: countries }),
  }),
  /** To read one object of the platform's own buckets. */
  configGetFileCredApp: service.post<CredentialRequest, string>('/api/get-file-cred-app/v2'),
  configSelectProtocolInfo: service.postForm<{ serviceCode: string }>('/api/select-protocol-info/v1'),
}
