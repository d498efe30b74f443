import { ElMessage } from 'element-plus'
import { $bus } from '../core/bus'
import './toast.css'

interface Toast {
  message: string
  type?: 'success' | 'warning'
}

/** Above the footer: neither over the search nor over the name of a stock. */
const PLACE = { placement: 'bottom', offset: 84 } as const

/** A short message that goes by itself. The same text again prolongs the one on show. */
export function $message(toast: string | Toast) {
  const { message, type } = typeof toast === 'string' ? { message: toast } : toast
  ElMessage({ message, type: type ?? 'info', customClass: 'el-message-toast', grouping: true, ...PLACE })
}

// What lies below the user interface asks for a toast by event.
$bus.$on('show-message', $message)
