import { ref, watch } from 'vue'
import { $env } from '../../core/environment/env'
import { $message } from '../../ui/dialogs/toast'
import { showFailure } from '../login/loginFailure'
import { useCountdown } from '../useCountdown'
import { forgotPasswordTexts as t } from './texts'

/** Where a code went. */
export interface Contact {
  /** Dialling code without "+". */
  areaCode?: string
  phoneNumber?: string
  email?: string
}

interface Options {
  /** Tells apart whom a code is for, and the way on which it goes. */
  target: () => string
  /**
   * Resolves once a code is on its way; with `false` when the user gave up before. `isWanted` tells whether he still
   * has the dialog before him.
   */
  send: (isWanted: () => boolean) => Promise<(Contact & { captcha?: string }) | false>
  /** Resolves once the user has his new password, or the way to it. */
  submit: (captcha: string) => Promise<unknown>
  /** What the user reads when the service is out of order. */
  connectionFailed?: string
}

export type CodeCheck = ReturnType<typeof useCodeCheck>

/** For so long a code serves, in ms, and no other one is sent to the same place. */
const VALID_FOR = 60_000

/** A dialog that sends a code to the user and takes it back, as whoever forgot his password has to prove himself. */
export function useCodeCheck({ target, send, submit, connectionFailed = t.connectionFailed }: Options) {
  const visible = ref(false)
  /** Before that, nobody needs the dialog's code. */
  const wasOpened = ref(false)
  const captcha = ref('')
  const contact = ref<Contact>({})
  const isSendingCaptcha = ref(false)
  const isSubmitting = ref(false)
  const { secondsLeft: captchaTiming, start, stop } = useCountdown()

  /** The request for a code that the dialog waits for, also while it is closed. */
  let request: { target: string } | undefined
  const isWanted = (own: typeof request) => own === request && visible.value
  function dropRequest() {
    request = undefined
    isSendingCaptcha.value = false
  }
  watch(visible, (isVisible) => {
    if (isVisible) wasOpened.value = true
  })

  /** The code on its way back to the server. Once the dialog has begun anew, it is not about this dialog. */
  let submission: symbol | undefined

  /** The codes that were sent, by their targets. */
  const sent = new Map<string, { at: number; contact: Contact }>()

  function startAnew(known: Contact = {}) {
    if (request?.target !== target()) dropRequest()
    submission = undefined
    isSubmitting.value = false
    captcha.value = ''
    stop()
    contact.value = known
    showSent()
  }

  function showSent() {
    const code = sent.get(target())
    if (!code) return
    Object.assign(contact.value, code.contact)
    const left = code.at + VALID_FOR - Date.now()
    if (left > 0) start(Math.ceil(left / 1000))
  }

  const isPending = () => isSendingCaptcha.value || isSubmitting.value

  async function sendCaptcha() {
    if (captchaTiming.value || isPending()) return
    const own = (request = { target: target() })
    captcha.value = ''
    isSendingCaptcha.value = true
    try {
      const answer = await send(() => isWanted(own))
      if (!answer) return
      const { captcha: code, ...to } = answer
      sent.set(own.target, { at: Date.now(), contact: to })
      if (own !== request) return
      if (!$env.isPro && code) captcha.value = code
      showSent()
    } catch (error) {
      if (isWanted(own)) showFailure(error, connectionFailed)
    } finally {
      if (own === request) dropRequest()
    }
  }

  async function submitCaptcha() {
    if (isPending()) return
    if (!captcha.value) return $message(t.enterCode)
    const own = (submission = Symbol())
    isSubmitting.value = true
    try {
      await submit(captcha.value)
      if (own !== submission) return
      visible.value = false
      sent.delete(target()) // it is used up
    } catch (error) {
      if (own === submission) showFailure(error, connectionFailed)
    } finally {
      if (own === submission) isSubmitting.value = false
    }
  }

  return {
    ...{ visible, wasOpened, captcha, contact, captchaTiming, isSendingCaptcha, isSubmitting },
    ...{ startAnew, sendCaptcha, submitCaptcha },
  }
}
