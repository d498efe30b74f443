import PhoneDialog from './PhoneDialog.vue'
import { showOver } from '../dialogs/showOver'
import type { PhonePage } from './usePhonePage'

interface Options extends PhonePage {
  title?: string
  onClose?: () => void
}

/** Shows a web page of the broker over any screen. */
export function openPhoneDialog({ onClose, ...page }: Options) {
  const remove = showOver(PhoneDialog, {
    ...page,
    onClose() {
      remove()
      onClose?.()
    },
  })
}
