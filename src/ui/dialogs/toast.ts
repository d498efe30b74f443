import { ElMessage } from 'element-plus'
import { $bus } from '../../core/session/bus'
import './toast.css'

interface Toast {
  message: string
  type?: 'success' | 'warning'
  /** Until the user has closed it. */
  stays?: boolean
}

/** Above the footer: neither over the search nor over the name of a stock. */
const PLACE = { placement: 'bottom', offset: 84 } as const

/** A short message that goes by itself. The same text again prolongs the one on show. */
export function $message(toast: string | Toast) {
  const { message, type = 'info', stays } = typeof toast === 'string' ? { message: toast } : toast
  const end = stays ? { duration: 0, showClose: true } : {}
  ElMessage({ message, type, customClass: 'el-message-toast', grouping: true, ...PLACE, ...end })
}

// What lies below the user interface asks for a toast by event.
$bus.$on('show-message', $message)
