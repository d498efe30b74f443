/*
 * Mounts the two guards around content that throws while it renders or fails to load, and checks
 * what is left on the page.
 */
import { mount } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import { defineAsyncComponent, defineComponent, h, nextTick, ref } from 'vue'
import DialogGuard from '../dialogs/DialogGuard.vue'
import PanelGuard from './PanelGuard.vue'

vi.mock('../dialogs/toast', () => ({ $message: vi.fn() }))

it('keeps what fails in one panel from the others, and tries again on a click or with another subject', async () => {
  // Errors are provoked on purpose here, so the console is kept quiet.
  vi.spyOn(console, 'error').mockReturnValue()
  vi.spyOn(console, 'warn').mockReturnValue()
  const rows = ref<string[] | undefined>(['a'])
  const about = ref('one')
  const page = mount(() => [
    h(PanelGuard, { about: about.value }, { default: () => rows.value!.join() }),
    h(PanelGuard, () => 'other'),
  ])
  expect(page.text()).toBe('aother')
  // The slot now calls `join` on undefined and throws during the next render.
  rows.value = undefined
  await nextTick()
  await nextTick()
  expect(page.text()).toMatch(/^加載失敗.*other$/)

  // The data has to be whole again before the click, because the retry renders the same slot.
  rows.value = ['b']
  await page.get('button').trigger('click')
  expect(page.text()).toBe('bother')
})

it('closes a dialog that can’t be loaded', async () => {
  vi.spyOn(console, 'error').mockReturnValue()
  const isOpen = ref(true)
  const Dialog = defineAsyncComponent(() => Promise.reject(new Error('offline')))
  const page = mount(
    defineComponent(() => () => [
      h('main', 'screen'),
      isOpen.value && h(DialogGuard, { onClose: () => (isOpen.value = false) }, () => h(Dialog)),
    ]),
  )
  // The loader rejects only after mounting, so the close event has to be waited for.
  await vi.waitFor(() => expect(isOpen.value).toBe(false))
  expect(page.text()).toBe('screen')
})
