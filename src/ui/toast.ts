import { ElMessage } from 'element-plus'
import { $bus } from '../core/bus'
import './toast.css'

interface Toast {
  message: string
  type?: 'success' | 'warning'
}

/** A short message that goes by itself. The same text again prolongs the one on show. */
export function $message(toast: string | Toast) {
  const { message, type } = typeof toast === 'string' ? { message: toast } : toast
  ElMessage({ message, type: type ?? 'info', customClass: 'el-message-toast', grouping: true })
}

// What lies below the user interface asks for a toast by event.
$bus.$on('show-message', $message)
