import { flushPromises } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import { effectScope } from 'vue'
import { tradeApi } from '../../net/trade/tradeApi'
import { uploadImage } from '../../net/files/uploadImage'
import { useFeedback } from './useFeedback'

vi.mock('../../net/files/uploadImage', () => ({ uploadImage: vi.fn() }))

it('waits for the pictures under way, and sends nothing without them', async () => {
  vi.spyOn(tradeApi, 'getAppSystemInfo').mockResolvedValue({})
  const send = vi.spyOn(tradeApi, 'addFeedback').mockResolvedValue(undefined)
  const finish = vi.fn()
  const { addImage, submit } = effectScope().run(() => useFeedback(finish))!
  const picture = new File([], 'a.png')

  vi.mocked(uploadImage).mockRejectedValueOnce({ msg: 'Too large' })
  addImage(picture)
  await submit()
  expect(send).not.toHaveBeenCalled()

  let arrive = (_address: string) => {}
  vi.mocked(uploadImage).mockReturnValueOnce(new Promise((resolve) => (arrive = resolve)))
  addImage(picture)
  void submit()
  void submit()
  await flushPromises()
  expect(send).not.toHaveBeenCalled()
  arrive('https://store/a.png')
  await flushPromises()
  expect(send).toHaveBeenCalledExactlyOnceWith(expect.objectContaining({ filePath: ['https://store/a.png'] }))
  expect(finish).toHaveBeenCalledOnce()
})
