import { mount } from '@vue/test-utils'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { h, nextTick, ref, type Component } from 'vue'
import { bindShortcuts } from '../core/input/bindShortcuts'
import { defaultShortcutKeyList } from '../core/settings/defaultShortcutKeyList'
import DraggableDialog from './dialogs/DraggableDialog.vue'
import { $hideLoading, $showLoading } from './dialogs/loading'
import { $alert, $confirm, $prompt } from './dialogs/messageBox'
import { useHotKeys } from './useHotKeys'
import { useKeys } from './useKeys'

const heard: string[] = []
const listener = (name: string): Component => ({
  setup() {
    useKeys(({ key }) => void heard.push(`${name}: ${key}`))
    useHotKeys({ SHORTCUT_SELE_STOCK: () => heard.push(`${name}: F3`) })
    return () => h('p')
  },
})
const Screen = listener('screen')
const Content = listener('dialog')

/** What an arrow key and a hot key do now. */
function press() {
  heard.length = 0
  for (const key of ['ArrowDown', 'F3'])
    document.activeElement!.dispatchEvent(
      new KeyboardEvent('keydown', { key, code: key, bubbles: true, cancelable: true }),
    )
  return [...heard]
}

const ofScreen = ['screen: ArrowDown', 'screen: F3']
const ofDialog = ['dialog: ArrowDown', 'dialog: F3']

const isOpen = ref(false)
const setOpen = (open: boolean) => async () => {
  isOpen.value = open
  await nextTick()
}
const answer = () => document.querySelector<HTMLElement>('.el-message-box__btns .el-button--primary')!.click()

let app: ReturnType<typeof mount>
beforeEach(() => {
  bindShortcuts(defaultShortcutKeyList)
  const show = () => [h(Screen), h(DraggableDialog, { visible: isOpen.value }, () => h(Content))]
  const host = document.body.appendChild(document.createElement('div'))
  host.id = 'app'
  app = mount(show, { attachTo: host, global: { stubs: { transition: false } } })
})
afterEach(() => app.unmount())

it.each<[string, string[], () => unknown, () => unknown]>([
  ['a question', [], () => void $confirm('Cancel the order?'), answer],
  ['a question with a field', [], () => void $prompt('Name', '', { inputValue: 'a' }), answer],
  ['a message', [], () => void $alert('Sent'), answer],
  ['the cover of a step under way', [], () => $showLoading({ target: 'body' }), $hideLoading],
  ['a dialog', ofDialog, setOpen(true), setOpen(false)],
])('%s has the keys to itself', async (_, expected, open, close) => {
  expect(press()).toEqual(ofScreen)
  await open()
  await vi.waitFor(() => expect(press()).toEqual(expected))
  await close()
  await vi.waitFor(() => expect(press()).toEqual(ofScreen))
})

it('a question over a dialog keeps the keys from both', async () => {
  await setOpen(true)()
  expect(press()).toEqual(ofDialog)
  void $confirm('Cancel the order?')
  await nextTick()
  expect(press()).toEqual([])
  answer()
  await vi.waitFor(() => expect(press()).toEqual(ofDialog))
})
