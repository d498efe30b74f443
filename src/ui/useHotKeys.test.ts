import { mount } from '@vue/test-utils'
import { expect, it } from 'vitest'
import { h, KeepAlive, nextTick, ref, type Component } from 'vue'
import { findAnswer } from '../core/input/answerHotKeys'
import { useHotKeys } from './useHotKeys'

it('is answered by the component that was touched last among those on screen, else by the newest', async () => {
  let answered = ''
  const chart = (name: string) => ({
    setup() {
      const onPointerdown = useHotKeys({ SHORTCUT_CHART_TYPE: () => (answered = name) })
      return () => h('i', { onPointerdown })
    },
  })
  const press = () => {
    answered = ''
    findAnswer('SHORTCUT_CHART_TYPE')?.()
    return answered
  }
  const show = (component: Component) => mount(component, { attachTo: document.body })
  const isKeptShown = ref(true)
  const Kept = chart('kept')
  const host = show(() => h(KeepAlive, () => (isKeptShown.value ? h(Kept) : undefined)))
  const first = show(chart('first'))
  const second = show(chart('second'))

  expect(press()).toBe('second')
  await first.trigger('pointerdown')
  expect(press()).toBe('first')
  const third = show(chart('third'))
  expect(press()).toBe('first')
  third.unmount()
  await second.trigger('pointerdown')
  expect(press()).toBe('second')
  second.element.setAttribute('inert', '')
  expect(press(), 'nobody acts in its place').toBe('')
  second.unmount()
  expect(press()).toBe('first')
  isKeptShown.value = false
  await nextTick()
  first.unmount()
  expect(press()).toBe('')
  isKeptShown.value = true
  await nextTick()
  expect(press()).toBe('kept')
  host.unmount()
  expect(press()).toBe('')
})
