import { accountApi } from './trade/accountApi'
import { brokerInfoApi } from './trade/brokerInfoApi'
import { ipoApi } from './trade/ipoApi'
import { loginApi } from './trade/loginApi'
import { orderApi } from './trade/orderApi'
import { transferApi } from './trade/transferApi'
import { userApi } from './trade/userApi'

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
