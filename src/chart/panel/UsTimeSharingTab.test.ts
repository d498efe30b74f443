/*
 * Mounts the tab with its real menu and checks how the shown text follows the stored session, the
 * quote level and the props. The steps share one `$bus` and one mounted tab, so their order
 * matters.
 */
import { mount } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import { nextTick } from 'vue'
import { $bus } from '../../core/bus'
import { UsSession } from '../../core/usSession'
import PelwynDropDown from './PelwynDropDown.vue'
import UsTimeSharingTab from './UsTimeSharingTab.vue'

// A question to the user that is never answered, so nothing that waits for it goes on.
vi.mock('../../ui/messageBox', () => ({ $confirm: () => new Promise(() => {}) }))

it('shows the hours that are stored, and those of reference quotes from the start', async () => {
  const { FULL, PRE, INTRADAY, AFTER } = UsSession
  Object.assign($bus, { usQuoteLevel: 0, preAfterSession1: INTRADAY, preAfterSession5: INTRADAY })
  const tab = mount(UsTimeSharingTab)
  const menu = tab.getComponent(PelwynDropDown)
  const choose = (session: UsSession) => {
    menu.vm.$emit('update:modelValue', session)
    return nextTick()
  }
  // At level 0 the choice does not take effect, and the text stays as it was.
  await choose(AFTER)
  expect(tab.text()).toBe('盤中分時')
  $bus.usQuoteLevel = 2
  await choose(AFTER)
  expect(tab.text()).toBe('盤後分時')

  await tab.setProps({ isShowLevel: true })
  expect($bus.preAfterSession1).toBe(FULL)
  // With `isShowLevel` set, level 0 no longer holds back a choice.
  $bus.usQuoteLevel = 0
  await choose(PRE)
  expect(tab.text()).toBe('盤前分時')

  // Of five days there are no extended hours alone.
  $bus.preAfterSession5 = PRE
  await tab.setProps({ isDay5Line: true })
  expect(tab.text()).toBe('全部分時')
})
