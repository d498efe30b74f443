import { nextTick } from 'vue'
import { expect, it, vi } from 'vitest'
import { platform, type Platform } from '../../core/platform/platform'
import { openPhoneDialog } from './openPhoneDialog'

it('shows a page until it is closed, and leaves nothing behind', async () => {
  platform.shell = { hasWebView: true } as Platform['shell']
  const elements = document.body.childElementCount
  const onClose = vi.fn()
  openPhoneDialog({ url: 'https://help.example/', title: 'Help', thirdUrl: true, onClose })
  await vi.waitFor(() =>
    expect(document.querySelector('#phoneInframe')?.getAttribute('src')).toBe('https://help.example/'),
  )
  expect(document.querySelector('.phone-dialog')?.textContent).toBe('Help')

  document.querySelector<HTMLElement>('.phone-dialog .icon-guanbi')!.click()
  await nextTick()
  expect(onClose).toHaveBeenCalledOnce()
  expect(document.body.childElementCount).toBe(elements)
})
