/*
 * Mounts the exercise form with the broker call, the trade lock and the dialogs mocked, and
 * follows an application from typed quantity to the bus event. Unlocking comes before the request,
 * and the alert after its success. Only when that alert is gone does the form emit hide and the
 * event go out.
 */
import { flushPromises, mount } from '@vue/test-utils'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { $bus } from '../../core/session/bus'
import { tradeApi } from '../../net/trade/tradeApi'
import { unLock } from '../../trade'
import { $alert } from '../../ui/dialogs/messageBox'
import { $message } from '../../ui/dialogs/toast'
import ExerciseForm from './ExerciseForm.vue'

vi.mock('../../ui/dialogs/messageBox', () => ({ $alert: vi.fn() }))
vi.mock('../../trade/tradeLock', () => ({ unLock: vi.fn(async () => {}) }))
vi.mock('../../ui/dialogs/toast', () => ({ $message: vi.fn() }))

const apply = vi.spyOn(tradeApi, 'optionExerciseApply')
const submitted = vi.fn()
beforeEach(() => {
  // Clears the recorded calls but keeps the implementations, so unLock still resolves in each
  // test.
  vi.clearAllMocks()
  $bus.$on('option-exercise-submited', submitted)
})
afterEach(() => $bus.$off('option-exercise-submited', submitted))

function open(part: { symbol?: string; enableAmount?: string } = {}) {
  const option = { symbol: 'AAPL270101C120000', holdMarket: 'OP', enableAmount: '3.0000', ...part }
  const form = mount(ExerciseForm, { props: { option } })
  const button = form.get('.el-button--primary')
  return {
    form,
    button,
    enter: (quantity: string) => form.get('input').setValue(quantity),
    // Returns the promise of flushPromises, so awaiting submit also waits for the mocked answers.
    submit: () => (button.trigger('click'), flushPromises()),
  }
}

it('sends an application once, however the user leaves what tells him of its success', async () => {
  let close = () => {}
  // The alert stays open until close is called, and then rejects, as when it is left without
  // confirming.
  vi.mocked($alert).mockReturnValue(new Promise((_, reject) => (close = () => reject('close'))))
  const { form, button, enter, submit } = open()
  await enter('5')
  // 5 is more than the 3 contracts at hand, so the field falls back to 3.
  expect(form.get('input').element.value).toBe('3')
  vi.mocked(unLock).mockRejectedValueOnce(undefined) // the user keeps his password to himself
  await submit()
  expect(apply).not.toHaveBeenCalled()
  apply.mockRejectedValueOnce({ code: 1, msg: 'Too late' })
  await submit()
  expect($message).toHaveBeenCalledWith('Too late')
  // After a refusal the form stays, so that the user can submit again.
  expect(form.emitted('hide')).toBeUndefined()

  apply.mockResolvedValue(undefined as never)
  await submit()
  const again = open()
  await again.enter('2')
  await again.submit()
  // The first call was the refused one. Of the rest only the first form's 3 went out: the second
  // form, opened for the same contract while the alert still stood, sent nothing.
  expect(apply.mock.calls.slice(1)).toEqual([[{ market: 'OP', symbol: 'AAPL270101C120000', qty: 3 }]])
  expect(button.attributes()).toHaveProperty('disabled')
  expect(submitted).not.toHaveBeenCalled()

  close()
  await flushPromises()
  expect(form.emitted('hide')).toHaveLength(1)
  expect(submitted).toHaveBeenCalledOnce()
})

it.each([{ enableAmount: '0' }, { enableAmount: '' }, { symbol: '' }])(
  'takes no quantity where there is nothing to exercise: %o',
  async (part) => {
    const { form, button, submit } = open(part)
    expect(form.get('input').attributes()).toHaveProperty('disabled')
    expect(button.attributes()).toHaveProperty('disabled')
    // The button is disabled, so this click must lead to no request.
    await submit()
    expect(apply).not.toHaveBeenCalled()
  },
)
