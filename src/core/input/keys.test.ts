import { expect, it, vi } from 'vitest'
import { keepKeysInDialogs, leaveWordsTheirKeys } from './keys'

it('leaves the keys to the input method while a word is composed', () => {
  leaveWordsTheirKeys()
  const closeDialog = vi.fn()
  document.onkeydown = closeDialog // there the kit's dialogs hear it
  for (const isComposing of [true, false])
    document.body.dispatchEvent(new KeyboardEvent('keydown', { code: 'Escape', isComposing, bubbles: true }))
  expect(closeDialog).toHaveBeenCalledOnce()
})

it('leads Tab into the dialog that has lost the keyboard, and takes it from a button on which the user types', () => {
  keepKeysInDialogs()
  document.body.innerHTML = '<input><div aria-modal="true"><div id="dialog" tabindex="-1"></div></div>'
  for (const shiftKey of [false, true]) {
    ;(document.activeElement as HTMLElement).blur()
    const tab = new KeyboardEvent('keydown', { key: 'Tab', shiftKey, bubbles: true, cancelable: true })
    document.body.dispatchEvent(tab)
    expect([document.activeElement!.id, tab.defaultPrevented]).toEqual(['dialog', shiftKey])
  }

  const button = document.querySelector('#dialog')!.appendChild(document.createElement('button'))
  for (const [key, holder, ctrlKey] of [
    [' ', button],
    ['Enter', button],
    ['c', button, true],
    ['7', button.parentElement], // he means a field elsewhere, and the Enter that follows is no answer
  ] as const) {
    button.focus()
    button.dispatchEvent(new KeyboardEvent('keydown', { key, ctrlKey, bubbles: true }))
    expect(document.activeElement).toBe(holder)
  }
})
