import { createVNode, render, type Component } from 'vue'

/**
 * Shows a dialog of its own for one question. The dialog emits `answer` or `fail`, and `closed` once it is out of
 * sight; closed without either, the question rejects with "close", as message boxes do.
 */
export function askInDialog<Answer>(dialog: Component, props: object): Promise<Answer> {
  const host = document.createElement('div')
  return new Promise((resolve, reject) => {
    const onClosed = () => {
      render(null, host)
      reject('close')
    }
    render(createVNode(dialog, { ...props, onAnswer: resolve, onFail: reject, onClosed }), host)
  })
}
