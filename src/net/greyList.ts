import { $bus } from '../core/bus'
import { $env } from '../core/env'
import { tradeApi } from './tradeApi'

const FIVE_MINUTES = 300_000

let timer: ReturnType<typeof setInterval> | undefined

/** Learns which stocks trade on the grey market today, now and for as long as the window is open. */
export function followGreyList() {
  if ($env.isQuelvar) return
  timer ??= setInterval(refresh, FIVE_MINUTES)
  void refresh()
}

/** A failure leaves the list as it was. */
async function refresh() {
  try {
    const reply = await tradeApi.queryIpoGrey()
    $bus.greyList = reply?.greyIpoInfoDTOS ?? []
  } catch (error) {
    console.log('setGreyList', error)
  }
}
