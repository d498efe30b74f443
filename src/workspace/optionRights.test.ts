import { expect, it, vi } from 'vitest'
import { $bus } from '../core/session/bus'
import { $message } from '../ui/dialogs/toast'
import { canChooseOption, canTradeOption } from './optionRights'

vi.mock('../ui/dialogs/toast', () => ({ $message: vi.fn() }))

it.each([
  [{}, 'U', { click: false, address: false, isTold: false }],
  [{ option_account_open: true }, 'M', { click: true, address: true, isTold: false }],
  [{ order_usoption_account: true }, 'U', { click: true, address: true, isTold: false }],
  [{ order_usoption_account: true }, 'M', { click: false, address: false, isTold: true }],
  [
    { order_usoption_account: true, option_account_open: true },
    'M',
    { click: false, address: true, isTold: true },
  ],
])('with %o an account of type %s takes options: %o', (switches, accountType, expected) => {
  vi.mocked($message).mockClear()
  $bus.fundAccount = '1'
  $bus.accountStatusInfoList = [{ fundAccount: '1', accountType }]
  $bus.fucCfgData = { ...$bus.fucCfgData, function: switches }
  expect({
    click: canChooseOption(),
    address: canTradeOption(),
    isTold: vi.mocked($message).mock.calls.length > 0,
  }).toEqual(expected)
})
