import PhoneDialog from './PhoneDialog.vue'
import { showOver } from './showOver'

interface Options {
  /** Path on the broker's web host, or with `thirdUrl` the full address of another site. */
  url: string
  title?: string
  /** The page opens with the user logged in. */
  needLogin?: boolean
  thirdUrl?: boolean
  onClose?: () => void
}

/** Shows a web page of the broker over any screen. */
export function openPhoneDialog({ onClose, ...page }: Options) {
  const remove = showOver(PhoneDialog, {
    needLogin: true,
    ...page,
    dialogVisible: true,
    onCloseDialog() {
      remove()
      onClose?.()
    },
  })
}
