import { beforeEach, expect, it, vi } from 'vitest'
import { $bus } from '../../core/session/bus'
import { loginToken, storeNextLogin } from '../../core/session/loginToken'
import { storedLogin } from '../../core/settings/storedLogin'
import type { LoginResult } from '../../net/trade/loginApi'
import { tradeApi } from '../../net/trade/tradeApi'
import { beginAnew } from '../../ui/window/beginAnew'
import { mayLeaveAccount } from '../../ui/window/leaveAccount'
import { finishLogin } from './finishLogin'
import { LoginRun } from './loginRun'
import { selectClient } from './selectClient'
import { usePostSubmit } from './usePostSubmit'

vi.mock('vue-router', () => ({ useRouter: () => 'router' }))
vi.mock('../../ui/window/beginAnew')
vi.mock('../../ui/window/leaveAccount', () => ({ mayLeaveAccount: vi.fn(async () => true) }))
vi.mock('../../ui/dialogs/toast')
vi.mock('./finishLogin')
vi.mock('./selectClient')

const client = (clientId: string) => ({ clientId, clientName: `Client ${clientId}` })
const [one, two] = [client('1'), client('2')]
const aResult = (part: Partial<LoginResult> = {}): LoginResult => ({
  token: `token of ${part.clientId ?? '1'}`,
  uuid: 1,
  uuidStr: '90071992547409931',
  nickname: '',
  clientId: '1',
  userClientInfolist: [one, two],
  extendStatusBit: 1,
  ...part,
})

const switchClientId = vi.spyOn(tradeApi, 'switchClientId')
let run: LoginRun

beforeEach(() => {
  run = Object.assign(new LoginRun(new AbortController().signal), { appType: 68 })
  switchClientId.mockReset().mockImplementation(async ({ clientId }, request) => {
    expect(request!.headers).toEqual({ 'X-Type': 68, Authorization: 'token of 1' })
    return aResult({ clientId })
  })
  vi.mocked(selectClient).mockReset().mockResolvedValue(two)
})

it.each([
  { case: 'the only client', result: { userClientInfolist: [one] }, enters: '1' },
  { case: 'the client chosen before the login', options: { clientSelected: true }, enters: '1' },
  { case: 'the client of the second factor', options: { client: one }, enters: '1' },
  { case: 'another client of the second factor', options: { client: two }, enters: '2' },
  { case: 'a client whom the user chooses now', asks: true, enters: '2' },
  {
    case: 'a client whom the challenge did not name',
    options: { client: { clientId: '', clientName: '' } },
    asks: true,
    enters: '2',
  },
])('logs in as $case', async ({ result, options, asks = false, enters }) => {
  await usePostSubmit()(aResult(result), run, options)
  expect(selectClient).toHaveBeenCalledTimes(asks ? 1 : 0)
  expect(switchClientId).toHaveBeenCalledTimes(enters === '2' ? 1 : 0)
  expect([loginToken(), $bus.token]).toEqual([`token of ${enters}`, `token of ${enters}`])
  expect($bus).toMatchObject({ uuid: '90071992547409931', appType: 68 })
  expect(finishLogin).toHaveBeenCalledWith('router')
})

it('enters no account that the user gives up after the last answer', async () => {
  const login = new AbortController()
  const result = aResult({ token: 'given up' })
  const entering = usePostSubmit()(result, new LoginRun(login.signal), { clientSelected: true })
  login.abort()
  await entering
  expect(loginToken()).not.toBe('given up')
})

it.each([
  { case: 'later in another tab', enters: 'other tab' },
  { case: 'later here', isLater: true, enters: 'this tab' },
  { case: 'there, but has answered a question here since', answers: true, enters: 'this tab' },
  { case: 'later by the clock, but is logged out there', other: '', enters: 'this tab' },
])('enters the login for which the user has acted $case', async (row) => {
  const { isLater, answers, other = 'other tab', enters } = row
  for (const step of [beginAnew, mayLeaveAccount]) vi.mocked(step).mockClear()
  run.meantAt -= 2000
  storeNextLogin(other, run.meantAt + (isLater ? -1000 : 1000))
  if (answers) run.takeAnswer()
  await usePostSubmit()(aResult({ token: 'this tab' }), run, { clientSelected: true })
  expect(loginToken()).toBe(enters)
  const isOther = enters === 'other tab'
  expect(storedLogin().meantAt).toBe(run.meantAt + (isOther ? 1000 : 0))
  expect(beginAnew).toHaveBeenCalledTimes(isOther ? 1 : 0)
  expect(mayLeaveAccount).toHaveBeenCalledTimes(isOther ? 0 : 1)
})

it('leaves nobody logged in when the main window cannot be shown', async () => {
  vi.mocked(finishLogin).mockRejectedValueOnce({ msg: '' })
  await expect(usePostSubmit()(aResult(), run, { clientSelected: true })).rejects.toEqual({ msg: '' })
  expect([loginToken(), $bus.token, $bus.uuid]).toEqual(['', '', ''])
})
