import { onScopeDispose, ref } from 'vue'

const BRIEFLY = 3000

/** The line under an entry that says what is wrong. */
export function useErrorMsg() {
  const errorMsg = ref('')
  let timer: ReturnType<typeof setTimeout> | undefined

  function showError(text: string) {
    clearTimeout(timer)
    errorMsg.value = text
  }
  /** For what the user tries again at once. */
  function showErrorBriefly(text: string) {
    showError(text)
    timer = setTimeout(() => showError(''), BRIEFLY)
  }

  onScopeDispose(() => clearTimeout(timer))
  return { errorMsg, showError, showErrorBriefly }
}
