import { beforeEach, expect, it, vi } from 'vitest'

const post = vi.hoisted(() => vi.fn())
vi.mock('../net/clients', () => ({ jyHttp: { post: () => post } }))

import { $bus } from '../core/bus'
import { $settingsStore } from '../core/settings'
import { loadFunctionSwitches } from './functionSwitches'

const offering = (...names: string[]) => ({
  function: Object.fromEntries(names.map((name) => [name, true])),
  extendData: {},
})

beforeEach(() => {
  $settingsStore.remove('fucCfgData')
  $bus.fucCfgData = offering()
  vi.spyOn(console, 'error').mockReturnValue()
})

it('keeps to what the broker offered last when he does not answer', async () => {
  post.mockRejectedValueOnce({ msg: 'down' })
  await loadFunctionSwitches()
  expect($bus.fucCfgData).toEqual(offering())

  post.mockResolvedValueOnce(offering('ipo_us'))
  await loadFunctionSwitches()
  $bus.fucCfgData = offering()
  post.mockRejectedValueOnce({ msg: 'down' })
  await loadFunctionSwitches()
  expect($bus.fucCfgData).toEqual(offering('ipo_us'))
})
