import { nextTick } from 'vue'
import { expect, it } from 'vitest'
import { $hideLoading, $showLoading } from './loading'

const covers = () => [...document.querySelectorAll('.el-loading-mask__kq')]

it('shows one cover, whatever the number of calls', async () => {
  $showLoading('A')
  $showLoading('B')
  await nextTick()
  expect(covers().map((cover) => cover.textContent)).toEqual(['A'])

  $hideLoading()
  $hideLoading()
  $showLoading()
  await expect.poll(() => covers().map((cover) => cover.textContent)).toEqual(['Loading...'])
})
