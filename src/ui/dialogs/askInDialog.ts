import type { Component } from 'vue'
import { showOver } from './showOver'

/**
 * Shows a dialog of its own for one question. The dialog emits `answer` or `fail`, and `closed` once it is out of
 * sight; closed without either, the question rejects with "close", as message boxes do.
 */
export function askInDialog<Answer>(dialog: Component, props: object): Promise<Answer> {
  return new Promise((resolve, reject) => {
    const onClosed = () => {
      remove()
      reject('close')
    }
    const remove = showOver(dialog, { ...props, onAnswer: resolve, onFail: reject, onClosed })
  })
}
