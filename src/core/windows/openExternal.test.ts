import { expect, it, vi } from 'vitest'
import { openExternal } from './openExternal'

it('opens web pages and mails, once by a double click, and nothing else', () => {
  const open = vi.spyOn(window, 'open').mockReturnValue(null)
  for (const address of ['javascript:alert(1)', 'file:///etc/passwd', 'lumodesk-goto://x', '/page', ''])
    openExternal(address)
  expect(open).not.toHaveBeenCalled()

  openExternal('https://example.com/a?b=c')
  for (const _click of [1, 2]) openExternal('//example.com/report.pdf')
  openExternal('mailto:service@example.com')
  expect(open.mock.calls.map(([address]) => address)).toEqual([
    'https://example.com/a?b=c',
    'https://example.com/report.pdf',
    'mailto:service@example.com',
  ])
})
