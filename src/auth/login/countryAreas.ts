import { shallowRef } from 'vue'
import { configApi, type CountryArea } from '../../net/configApi'
import { failureText } from '../../net/httpClient'
import { $message } from '../../ui/toast'

/** The dialling codes to choose from. All phone fields of the window show the same. */
export const areaList = shallowRef<CountryArea[]>([])
let isAsking = false

/** Asks once, and again only after a failure. */
export async function initAreaList() {
  if (isAsking || areaList.value.length) return
  isAsking = true
  try {
    const { commonCountry, othersCountry } = await configApi.getCountryArea({ version: 0 })
    areaList.value = [...commonCountry, ...othersCountry]
  } catch (error) {
    $message(failureText(error))
  } finally {
    isAsking = false
  }
}
