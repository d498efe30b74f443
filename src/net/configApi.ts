import { jyHttp } from './clients'

const service = jyHttp.createPrefix('/config-manager')

/** What the platform configures for all brokers. */
export const configApi = {
  checkAppUpdate: service.get('/api/check-app-update/v1'),
  getAppGrayConfig: service.post('/api/get-app-gray-config/v1'),
  getAppSystem: service.post('/api/get-app-system/v1'),
  getCountryArea: service.post('/api/get-country-area/v1'),
  configGetFileCredApp: service.post('/api/get-file-cred-app/v2'),
  configSelectProtocolInfo: service.postForm('/api/select-protocol-info/v1'),
}
