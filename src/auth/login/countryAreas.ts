import { shallowRef } from 'vue'
import { configApi, type CountryArea } from '../../net/calls/configApi'
import { untilAnswered } from '../../net/http/again'
import { failureText } from '../../net/http/httpClient'
import { $message } from '../../ui/dialogs/toast'

/** The dialling codes to choose from. All phone fields of the window show the same. */
export const areaList = shallowRef<CountryArea[]>([])
let isAsking = false

/** Asks until there is an answer. The user hears only of the first failure. */
export async function initAreaList() {
  if (isAsking) return
  isAsking = true
  const ask = () => configApi.getCountryArea({ version: 0 })
  const { commonCountry, othersCountry } = await ask().catch((error) => {
    $message(failureText(error))
    return untilAnswered(ask)
  })
  areaList.value = [...commonCountry, ...othersCountry]
}
