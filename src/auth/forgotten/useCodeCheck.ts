import { ref, watch } from 'vue'
import { $env } from '../../core/env'
import { $message } from '../../ui/toast'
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
  /** Resolves once a code is on its way; with `false` when the user gave up before. */
  send: () => Promise<(Contact & { captcha?: string }) | false>
  /** Resolves once the user has his new password, or the way to it. */
  submit: (captcha: string) => Promise<unknown>
  /** What the user reads when the service is out of order. */
  connectionFailed?: string
}

export type CodeCheck = ReturnType<typeof useCodeCheck>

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

  /** The request for a code whose answer still counts. */
  let request: symbol | undefined
  function dropRequest() {
    request = undefined
    isSendingCaptcha.value = false
  }
  watch(visible, (isVisible) => {
    if (isVisible) wasOpened.value = true
    else dropRequest()
  })

  /** The code on its way back to the server. Once the dialog has begun anew, it is not about this dialog. */
  let submission: symbol | undefined

  /** Of the last code. */
  let targetOfCode = ''

  function startAnew(known: Contact = {}) {
    dropRequest()
    submission = undefined
    isSubmitting.value = false
    captcha.value = ''
    if (targetOfCode === target()) return // for the minute after it, that code serves
    stop()
    contact.value = known
  }

  const isPending = () => isSendingCaptcha.value || isSubmitting.value

  async function sendCaptcha() {
    if (captchaTiming.value || isPending()) return
    const own = (request = Symbol())
    const asked = target()
    captcha.value = ''
    isSendingCaptcha.value = true
    try {
      const answer = await send()
      if (own !== request || !answer) return
      const { captcha: sent, ...to } = answer
      Object.assign(contact.value, to)
      if (!$env.isPro && sent) captcha.value = sent
      targetOfCode = asked
      start()
    } catch (error) {
      if (own === request) showFailure(error, connectionFailed)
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
      stop() // the code is used up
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
