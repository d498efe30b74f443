import { mount } from '@vue/test-utils'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { h, withDirectives } from 'vue'
import { readNumber, vBling } from './bling'

beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

it.each([
  ['12.30%', 12.3],
  ['-1,234.5', -1234.5],
  ['+0.150', 0.15],
  ['20(3)', 20],
  ['1.20万股', 12_000],
  ['3.5M', 3_500_000],
  ['2.00萬億', 2e12],
  ['--', NaN],
])('reads %s as a number', (text, number) => expect(readNumber(text)).toBe(number))

const Cells = ({ texts }: { texts: string[] }) =>
  h(
    'div',
    texts.map((text) => withDirectives(h('p', [text]), [[vBling]])),
  )
Cells.props = ['texts']

it('flashes each number that moves, for a moment', async () => {
  const cells = mount(Cells, { props: { texts: ['9,999', '2.00', '--'] }, attachTo: document.body })
  async function show(...texts: string[]) {
    await cells.setProps({ texts })
    await vi.advanceTimersByTimeAsync(0)
    return cells.findAll('p').map((cell) => cell.classes().join(' '))
  }
  expect(await show('1.00万', '1.00', '5')).toEqual(['js-bling-rise', 'js-bling-fall', ''])

  await vi.advanceTimersByTimeAsync(200)
  expect(await show('2.00万', '1.00%', '5')).toEqual(['js-bling-rise', '', ''])
  await vi.advanceTimersByTimeAsync(100)
  expect(cells.find('[class^=js-bling]').exists()).toBe(false)
})
