import { mount } from '@vue/test-utils'
import { nextTick, ref } from 'vue'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import DraggableDialog from './DraggableDialog.vue'

const box = () => document.querySelector<HTMLElement>('.el-dialog')!

/** Moves the pointer by 30, 20 with the button pressed on an element of the dialog. */
function drag(selector: string) {
  const press = new MouseEvent('mousedown', { bubbles: true, clientX: 100, clientY: 100 })
  box().querySelector(selector)!.dispatchEvent(press)
  document.dispatchEvent(new MouseEvent('mousemove', { clientX: 130, clientY: 120 }))
  document.dispatchEvent(new MouseEvent('mouseup'))
  return box().style.transform
}

async function open(props: { dragable?: boolean } = {}) {
  const dialog = mount(DraggableDialog, { props: { visible: false, ...props }, attachTo: document.body })
  await dialog.setProps({ visible: true })
  await nextTick()
  return dialog
}

beforeEach(() => {
  vi.spyOn(document.documentElement, 'clientWidth', 'get').mockReturnValue(1000)
  vi.spyOn(document.documentElement, 'clientHeight', 'get').mockReturnValue(800)
})
afterEach(() => void vi.restoreAllMocks())

it('is moved by its title bar, not by the close mark, and opens at home again', async () => {
  const dialog = await open()
  expect(drag('.el-dialog__headerbtn')).toBe('')
  expect(drag('.el-dialog__title')).toBe('translate(30px, 20px)')
  expect(drag('.el-dialog__title')).toBe('translate(60px, 40px)')

  await dialog.setProps({ visible: false })
  await dialog.setProps({ visible: true })
  await nextTick()
  expect(box().style.transform).toBe('')
  dialog.unmount()
})

it('follows nothing once it is closed', async () => {
  const price = ref(1)
  const draw = vi.fn(() => String(price.value))
  const dialog = mount(DraggableDialog, {
    props: { visible: false },
    slots: { default: draw },
    global: { stubs: { transition: false } },
  })
  await dialog.setProps({ visible: true })
  await vi.waitFor(() => expect(draw).toHaveBeenCalled())
  await dialog.setProps({ visible: false })
  await vi.waitFor(() => expect(box()).toBeNull())
  draw.mockClear()
  price.value = 2
  await nextTick()
  expect(draw).not.toHaveBeenCalled()
  dialog.unmount()
})

it('stays where it is when its host wants that', async () => {
  const dialog = await open({ dragable: false })
  expect(drag('.el-dialog__title')).toBe('')
  dialog.unmount()
})
