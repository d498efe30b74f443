import { reactive, watch, type Ref, type WatchSource } from 'vue'
import { $bus } from '../../core/session/bus'
import { showFailure } from './loginFailure'
import { LoginRun } from './loginRun'

/** Ends the login under way in any form of the window: the next one need not wait for its answer. */
let ending: AbortController | undefined

/**
 * The login button of a form, and the words under the form when it fails. Another `account` there ends the login that
 * is under way, in whichever form. Another `password` alone may be a key too many, or the work of a password manager:
 * the login of the form goes on, until the next press takes its place.
 */
export function useSubmit(
  logIn: (run: LoginRun) => Promise<unknown>,
  isDisabledSubmit: Readonly<Ref<boolean>>,
  account: WatchSource[] = [],
  password: WatchSource = () => '',
) {
  const state = reactive({ errorMsg: '', isDisabledSubmit, isPendingSubmit: false })
  let own: AbortController | undefined
  // At once: the next press is for what stands there now.
  watch(account, () => ending?.abort(), { flush: 'sync' })
  watch(password, () => (ending === own ? (state.isPendingSubmit = false) : ending?.abort()), {
    flush: 'sync',
  })

  async function handleSubmit() {
    // A finished login is on its way to the main window.
    if (state.isDisabledSubmit || state.isPendingSubmit || $bus.isLogin) return
    ending?.abort()
    ending = own = new AbortController()
    const { signal } = ending
    signal.onabort = () => (state.isPendingSubmit = false)

    state.isPendingSubmit = true
    state.errorMsg = ''
    try {
      await logIn(new LoginRun(signal))
    } catch (error) {
      if (!signal.aborted) fail(error)
    } finally {
      if (!signal.aborted) state.isPendingSubmit = false
    }
  }

  function fail(error: unknown) {
    state.errorMsg = showFailure(error)
  }

  return { state, handleSubmit, fail }
}
