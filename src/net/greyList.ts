import { $bus } from '../core/bus'
import { $env } from '../core/env'
import { againAfter } from './again'
import { tradeApi } from './tradeApi'

const FIVE_MINUTES = 300_000

let timer: ReturnType<typeof setTimeout> | undefined
let failures = 0

/** Learns which stocks trade on the grey market today, now and for as long as the window is open. */
export async function followGreyList() {
  await refreshGreyList().then(
    () => (failures = 0),
    () => failures++,
  )
  clearTimeout(timer)
  timer = setTimeout(followGreyList, failures ? againAfter(failures) : FIVE_MINUTES)
}

/** A failure leaves the list as it was. */
export async function refreshGreyList() {
  if ($env.isQuelvar) return
  const reply = await tradeApi.queryIpoGrey()
  $bus.greyList = reply?.greyIpoInfoDTOS ?? []
}
