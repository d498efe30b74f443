import { reactive, type Ref } from 'vue'
import { dropUnfinishedToken } from '../../core/loginToken'
import { showFailure } from './loginFailure'

/** The login button of a form: one login at a time, and the words under the form when it fails. */
export function useSubmit(logIn: () => Promise<unknown>, isDisabledSubmit: Readonly<Ref<boolean>>) {
  const state = reactive({ errorMsg: '', isDisabledSubmit, isPendingSubmit: false })

  async function handleSubmit() {
    if (state.isDisabledSubmit || state.isPendingSubmit) return
    state.isPendingSubmit = true
    try {
      await logIn()
    } catch (error) {
      fail(error)
    } finally {
      dropUnfinishedToken()
      state.isPendingSubmit = false
    }
  }

  function fail(error: unknown) {
    state.errorMsg = showFailure(error) ?? state.errorMsg
  }

  return { state, handleSubmit, fail }
}
