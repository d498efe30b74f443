import { nextTick } from 'vue'
import { expect, it } from 'vitest'
import { $bus } from '../../core/session/bus'
import { $message } from './toast'

it('shows texts of callers and of the bus, a repeated one once', async () => {
  $message({ message: 'Order sent', type: 'success' })
  $message('No <b>connection</b>')
  $bus.$emit('show-message', 'No <b>connection</b>')
  await nextTick()

  const toasts = [...document.querySelectorAll('.el-message-toast .el-message__content')]
  expect(toasts.map((toast) => toast.textContent)).toEqual(['Order sent', 'No <b>connection</b>'])
})
