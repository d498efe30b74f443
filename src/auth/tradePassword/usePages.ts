import { computed, ref } from 'vue'
import { $bus } from '../../core/session/bus'

export type Task = 'unlock' | 'update' | 'set' | 'reset'
type PageName = 'password-input' | 'identity-verify' | 'code-verify' | 'password-verify'

/** What a page offers to its dialog. */
export interface Page {
  title: string
  /** Goes back within the page; false: there is nothing to go back to. */
  stepBack?(): boolean
}

/** Leads from page to page until the task is done. */
export function usePages(isUpdatePassword: boolean, finish: () => void) {
  const hasIdentityCheck = $bus.fucCfgData.function.setting_password_id_verification
  const pages: Record<Task, PageName[]> = {
    unlock: ['password-input'],
    update: ['password-input', 'password-verify'],
    set: hasIdentityCheck ? ['identity-verify', 'password-verify'] : ['password-verify'],
    reset: ['identity-verify', 'code-verify', 'password-verify'],
  }

  const needsFirstPassword = $bus.setting_2FA && !$bus.tradePassword
  const task = ref<Task>(needsFirstPassword ? 'set' : isUpdatePassword ? 'update' : 'unlock')
  const step = ref(0)
  /** What entitles to a new password: the current one, or the code sent to the user's phone. */
  const proof = ref('')

  function goOn(result = '') {
    proof.value = result
    if (step.value + 1 < pages[task.value].length) step.value++
    else finish()
  }

  function startReset() {
    task.value = 'reset'
    step.value = 0
  }

  return { task, pageName: computed(() => pages[task.value][step.value]), proof, goOn, startReset }
}
