import { reactive, ref, type Ref } from 'vue'
import { dropUnfinishedToken } from '../../core/loginToken'
import { showFailure } from './loginFailure'

/** Shared by all forms of the window: two logins at once would mix up whose token is stored, and what it still lacks. */
const isPendingSubmit = ref(false)

/** The login button of a form, and the words under the form when it fails. */
export function useSubmit(logIn: () => Promise<unknown>, isDisabledSubmit: Readonly<Ref<boolean>>) {
  const state = reactive({ errorMsg: '', isDisabledSubmit, isPendingSubmit })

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
