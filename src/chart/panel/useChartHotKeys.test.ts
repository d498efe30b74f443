import { mount } from '@vue/test-utils'
import { expect, it } from 'vitest'
import { h, KeepAlive, nextTick, ref } from 'vue'
import { $bus } from '../../core/bus'
import { useChartHotKeys } from './useChartHotKeys'

it('is answered by the chart that came or was touched last among those on screen', async () => {
  let answered = ''
  const chart = (name: string) => ({
    setup() {
      const answer = () => (answered = name)
      const onPointerdown = useChartHotKeys({
        SHORTCUT_CHART_TYPE: answer,
        SHORTCUT_KLINE_CYCLE: answer,
        SHORTCUT_CHART_REHABILITATION: answer,
      })
      return () => h('i', { onPointerdown })
    },
  })
  const press = () => {
    answered = ''
    $bus.$emit('SHORTCUT_CHART_TYPE')
    return answered
  }
  const isKeptShown = ref(true)
  const Kept = chart('kept')
  const host = mount(() => h(KeepAlive, () => (isKeptShown.value ? h(Kept) : undefined)))
  const first = mount(chart('first'))
  const second = mount(chart('second'))

  expect(press()).toBe('second')
  await first.trigger('pointerdown')
  expect(press()).toBe('first')
  await second.trigger('pointerdown')
  expect(press()).toBe('second')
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
