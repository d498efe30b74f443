import { expect, it, vi } from 'vitest'
import { leaveWordsTheirKeys } from './keys'

it('leaves the keys to the input method while a word is composed', () => {
  leaveWordsTheirKeys()
  const closeDialog = vi.fn()
  document.onkeydown = closeDialog // there the kit's dialogs hear it
  for (const isComposing of [true, false])
    document.body.dispatchEvent(new KeyboardEvent('keydown', { code: 'Escape', isComposing, bubbles: true }))
  expect(closeDialog).toHaveBeenCalledOnce()
})
