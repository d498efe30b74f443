import { beforeEach, expect, it, vi } from 'vitest'
import { ref } from 'vue'
import { $bus } from '../../core/session/bus'
import { $message } from '../../ui/dialogs/toast'
import type { LoginRun } from './loginRun'
import { useSubmit } from './useSubmit'

vi.mock('../../ui/dialogs/toast')

beforeEach(() => void vi.clearAllMocks())

it('leaves a login that hangs for another way, and hears no more of it', async () => {
  let end = (_: unknown) => {}
  const hanging = vi.fn((_: LoginRun) => new Promise((_resolve, reject) => (end = reject)))
  const phone = useSubmit(hanging, ref(false))
  const account = useSubmit(async () => {
    throw { msg: 'wrong' }
  }, ref(false))

  const first = phone.handleSubmit()
  expect(phone.state.isPendingSubmit).toBe(true)
  await account.handleSubmit()
  expect(phone.state.isPendingSubmit).toBe(false)
  expect(hanging.mock.lastCall![0].request.signal!.aborted).toBe(true)

  end({ msg: 'too late' })
  await first
  expect([phone.state.errorMsg, account.state.errorMsg]).toEqual(['', 'wrong'])
  expect($message).toHaveBeenCalledExactlyOnceWith('wrong')
})

it('drops a login as soon as another account is entered, and takes the next press', () => {
  const account = ref('first')
  const runs: LoginRun[] = []
  const { handleSubmit, state } = useSubmit((run) => new Promise(() => runs.push(run)), ref(false), [account])
  void handleSubmit()
  account.value = 'second'
  expect([runs[0]!.isGivenUp, state.isPendingSubmit]).toEqual([true, false])
  void handleSubmit()
  expect([runs.length, state.isPendingSubmit]).toEqual([2, true])
})

it('goes on after a key too many in its password, until the next press or another form takes its place', () => {
  const runs: LoginRun[] = []
  const logIn = (run: LoginRun) => new Promise(() => runs.push(run))
  const aForm = (password = ref('')) => ({ password, ...useSubmit(logIn, ref(false), [], password) })
  const [form, other] = [aForm(), aForm()]
  const press = () => {
    void form.handleSubmit()
    form.password.value += "'"
  }
  press()
  expect([runs[0]!.isGivenUp, form.state.isPendingSubmit]).toEqual([false, false])
  press()
  expect(runs.map(({ isGivenUp }) => isGivenUp)).toEqual([true, false])
  other.password.value = 'of another account'
  expect(runs[1]!.isGivenUp).toBe(true)
})

it('begins no login beside one that is on its way to the main window', async () => {
  $bus.token = 'token'
  const logIn = vi.fn()
  await useSubmit(logIn, ref(false)).handleSubmit()
  expect(logIn).not.toHaveBeenCalled()
  $bus.token = ''
})
