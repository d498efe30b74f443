import { failureText } from '../net/httpClient'
import { $message } from '../ui/toast'
import { $prompt } from '../ui/messageBox'
import { rsaEncrypt } from './rsaEncrypt'

interface PasswordQuestion {
  title: string
  placeholder: string
  /** Uses the encrypted password. While this fails, the question stays. */
  submit: (password: string) => Promise<unknown>
}

/** Asks for a password until it is accepted. Rejects when the user gives up. */
export async function askPassword({ title, placeholder, submit }: PasswordQuestion) {
  await $prompt('', title, {
    inputType: 'password',
    inputPlaceholder: placeholder,
    showCancelButton: true,
    async beforeClose(action, box, close) {
      if (action !== 'confirm') return close()
      if (!box.inputValue) return
      box.confirmButtonLoading = true
      try {
        await submit(await rsaEncrypt(box.inputValue))
        close()
      } catch (error) {
        $message(failureText(error))
      } finally {
        box.confirmButtonLoading = false
      }
    },
  })
}
