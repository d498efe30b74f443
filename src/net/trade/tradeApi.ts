import { accountApi } from './accountApi'
import { brokerInfoApi } from './brokerInfoApi'
import { ipoApi } from './ipoApi'
import { loginApi } from './loginApi'
import { orderApi } from './orderApi'
import { transferApi } from './transferApi'
import { userApi } from './userApi'

/** Every request to the broker service. */
export const tradeApi = {
  ...loginApi,
  ...userApi,
  ...accountApi,
  ...orderApi,
  ...ipoApi,
  ...transferApi,
  ...brokerInfoApi,
}
