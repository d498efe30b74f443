import { $bus } from '../core/bus'
import { $env } from '../core/env'
import { tradeApi } from './tradeApi'

const FIVE_MINUTES = 300_000

/** Learns which stocks trade on the grey market today. A failure leaves the list as it was. */
export async function refreshGreyList() {
  if ($env.isQuelvar) return
  try {
    const reply = await tradeApi.queryIpoGrey()
    $bus.greyList = reply?.greyIpoInfoDTOS ?? []
  } catch (error) {
    console.log('setGreyList', error)
  }
}

/** Keeps the list up to date for as long as the window is open. */
export function followGreyList() {
  setInterval(refreshGreyList, FIVE_MINUTES)
}
