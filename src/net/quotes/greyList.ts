import { $bus } from '../../core/session/bus'
import { $env } from '../../core/environment/env'
import { againAfter } from '../http/again'
import { tradeApi } from '../trade/tradeApi'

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

let asked = 0
let answered = 0

/** A failure leaves the list as it was, and so does an answer that others have overtaken. */
export async function refreshGreyList() {
  if ($env.isQuelvar) return
  const turn = ++asked
  const reply = await tradeApi.queryIpoGrey()
  if (turn < answered) return
  answered = turn
  $bus.greyList = reply?.greyIpoInfoDTOS ?? []
}
