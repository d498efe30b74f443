import { beforeEach, expect, it, vi } from 'vitest'

import { $bus } from '../core/session/bus'
import { $settingsStore } from '../core/settings/settings'
import type { FunctionSwitches } from '../core/settings/user'
import { brokerApi } from '../net/calls/brokerApi'
import { loadFunctionSwitches } from './functionSwitches'

const listFunctions = vi.spyOn(brokerApi, 'listFunctions')
const offering = (...names: string[]) => ({
  function: Object.fromEntries(names.map((name) => [name, true])),
  extendData: {},
})

vi.useFakeTimers() // for the whole file: what failed last is asked for again

beforeEach(() => {
  $settingsStore.remove('fucCfgData')
  $bus.fucCfgData = offering()
  vi.spyOn(console, 'warn').mockReturnValue()
})

it('asks until the broker answers, and keeps to what he offered last when he does not', async () => {
  listFunctions.mockRejectedValueOnce({ msg: 'down' }).mockResolvedValueOnce(offering('ipo_us'))
  const loading = loadFunctionSwitches()
  await vi.advanceTimersByTimeAsync(1000)
  await loading
  expect($bus.fucCfgData).toEqual(offering('ipo_us'))

  $bus.fucCfgData = offering()
  listFunctions.mockRejectedValueOnce({ msg: 'down' })
  await loadFunctionSwitches()
  expect($bus.fucCfgData).toEqual(offering('ipo_us'))
})

it('takes what one broker offers for that of no other', async () => {
  listFunctions.mockResolvedValueOnce(offering('ipo_us'))
  await loadFunctionSwitches()
  let answer = (_: FunctionSwitches) => {}
  listFunctions.mockReturnValueOnce(new Promise((resolve) => (answer = resolve)))
  await loadFunctionSwitches()

  $bus.appType = 68
  listFunctions.mockResolvedValueOnce(offering('ipo_hk_cash'))
  await loadFunctionSwitches()
  expect($bus.fucCfgData).toEqual(offering('ipo_hk_cash'))
  answer(offering('ipo_us'))
  await vi.advanceTimersByTimeAsync(0)
  expect($bus.fucCfgData).toEqual(offering('ipo_hk_cash'))
  expect($settingsStore.get('fucCfgData')).toEqual(offering('ipo_us'))
})
