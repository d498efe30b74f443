import { afterEach, expect, it, vi } from 'vitest'
import { $bus } from '../../core/session/bus'
import { $settingsStore } from '../../core/settings/settings'
import { UsSession } from '../../core/session/usSession'
import { $confirm } from '../dialogs/messageBox'
import { openPhoneDialog } from '../phonePages/openPhoneDialog'
import { setUsPreAfterType } from './usSession'

vi.mock('../dialogs/messageBox', () => ({ $confirm: vi.fn() }))
vi.mock('../phonePages/openPhoneDialog', () => ({ openPhoneDialog: vi.fn() }))

afterEach(() => {
  vi.clearAllMocks()
  $settingsStore.clearAll()
})

it('keeps the choice of a user with real-time US quotes, and one that is forced', async () => {
  $bus.usQuoteLevel = 2
  expect(await setUsPreAfterType(1, UsSession.PRE)).toBe(true)
  $bus.usQuoteLevel = 0
  expect(await setUsPreAfterType(5, UsSession.AFTER, true)).toBe(true)

  expect([$bus.preAfterSession1, $bus.preAfterSession5]).toEqual([UsSession.PRE, UsSession.AFTER])
  expect($settingsStore.get('preAfterSession5')).toBe(UsSession.AFTER)
  expect($confirm).not.toHaveBeenCalled()
})

it('offers quotes to others, and opens their page only on consent', async () => {
  const log = vi.spyOn(console, 'log').mockImplementation(() => {})
  $bus.preAfterSession1 = UsSession.INTRADAY

  vi.mocked($confirm).mockRejectedValueOnce('cancel')
  expect(await setUsPreAfterType(1, UsSession.PRE)).toBe(false)
  await vi.waitFor(() => expect(log).toHaveBeenCalledWith('setUsPreAfterType===>', 'cancel'))
  expect(openPhoneDialog).not.toHaveBeenCalled()

  expect(await setUsPreAfterType(1, UsSession.PRE)).toBe(false)
  await vi.waitFor(() =>
    expect(openPhoneDialog).toHaveBeenCalledWith({
      url: '/transaction/marketing/quotes.html',
      title: '我的行情',
    }),
  )
  expect($bus.preAfterSession1).toBe(UsSession.INTRADAY)
})
