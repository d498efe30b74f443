import { nextTick } from 'vue'
import { afterEach, describe, expect, it, vi } from 'vitest'
import { $bus } from '../../core/session/bus'
import { $confirm, $prompt } from './messageBox'

const box = () => document.querySelector<HTMLElement>('.el-message-box')!
const button = (place: number) => box().querySelectorAll<HTMLElement>('.el-message-box__btns button')[place]!

afterEach(() => void (document.body.innerHTML = ''))

describe('message boxes', () => {
  it('has the larger look without a title, and the look that a caller asks for', async () => {
    const unanswered = $confirm('Cancel all orders?')
    await nextTick()
    expect(box().className).toContain('el-message-box-ex el-message-box__title-empty')
    button(1).click()
    await unanswered

    document.body.innerHTML = ''
    void $confirm('Sure?', 'Orders', { customClass: 'mine' })
    await nextTick()
    expect(box().className).toContain('mine')
    expect(box().className).not.toContain('el-message-box-ex')
  })

  it('is light over the login window', async () => {
    for (const token of ['', 'token']) {
      $bus.token = token
      document.body.innerHTML = ''
      void $confirm('Sure?')
      await nextTick()
      expect(box().classList.contains('kq-skin-white')).toBe(!token)
    }
  })

  it('is answered by its buttons and by nothing else', async () => {
    const settled = vi.fn()
    const answer = $confirm('Cancel all orders?')
    answer.catch(() => {}).finally(settled)
    await nextTick()

    const mask = document.querySelector('.el-overlay-message-box')!
    for (const type of ['mousedown', 'mouseup', 'click']) mask.dispatchEvent(new MouseEvent(type))
    box().dispatchEvent(new KeyboardEvent('keydown', { code: 'Escape', bubbles: true }))
    window.dispatchEvent(new Event('hashchange'))
    await new Promise((resolve) => setTimeout(resolve))
    expect(settled).not.toHaveBeenCalled()

    button(0).click()
    await expect(answer).rejects.toBe('cancel')
  })

  it('gives back what was typed', async () => {
    const answer = $prompt('Name of the group', 'New group', { inputValue: 'Banks' })
    await nextTick()
    button(1).click()
    await expect(answer).resolves.toMatchObject({ value: 'Banks' })
  })
})
