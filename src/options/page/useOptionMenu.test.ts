import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, expect, it, vi } from 'vitest'
import { $bus } from '../../core/session/bus'
import { showPopMenu } from '../../ui/menus/popMenu'
import { $message } from '../../ui/dialogs/toast'
import { useOptionMenu } from './useOptionMenu'

const push = vi.hoisted(() => vi.fn())
vi.mock('vue-router', async (original) => ({
  ...(await original<typeof import('vue-router')>()),
  useRouter: () => ({ push, currentRoute: { value: {} } }),
}))
vi.mock('../../ui/menus/popMenu', () => ({ showPopMenu: vi.fn() }))
vi.mock('../../ui/dialogs/toast', () => ({ $message: vi.fn() }))

beforeEach(() => {
  vi.clearAllMocks()
  setActivePinia(createPinia())
  $bus.fundAccount = '1'
})

it.each([
  { switches: [], type: 'C', items: 2 },
  { switches: ['option_account_open'], type: 'C', items: 4, leads: true },
  { switches: ['order_usoption_account'], type: 'C', items: 4, leads: false },
  { switches: ['order_usoption_account'], type: 'U', items: 4, leads: true },
])('trades with the accounts that can: $switches $type $leads', ({ switches, type, items, leads }) => {
  $bus.fucCfgData.function = Object.fromEntries(switches.map((name) => [name, true]))
  $bus.accountStatusInfoList = [{ fundAccount: '1', accountType: type }]
  useOptionMenu().showMenu('AAPL240119C150000', { pageX: 0, pageY: 0 } as MouseEvent)
  const [{ list }] = vi.mocked(showPopMenu).mock.lastCall!
  expect(list).toHaveLength(items)
  if (leads === undefined) return

  list[2]!.callback!([])
  const trade = { path: '/trade', query: { stock: 'usoptionAAPL240119C150000', tab: 0 } }
  expect(push.mock.calls).toEqual(leads ? [[trade]] : [])
  expect($message).toHaveBeenCalledTimes(leads ? 0 : 1)
})
