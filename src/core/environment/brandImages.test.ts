import { expect, it } from 'vitest'
import { brandImages } from './brandImages'

it('gives the pictures of the edition in the ink of the skin', () => {
  expect(brandImages).toEqual({
    loginBackground: expect.stringContaining('valtish/login-bg.png'),
    logoBar: expect.stringContaining('valtish/logo-bar--black.png'),
    watermark: expect.stringContaining('valtish/logo-watermark--black.png'),
  })
})
