import { expect, it } from 'vitest'
import { $bus } from './bus'
import { $env } from './env'

it('knows edition and environment', () => {
  expect($env).toMatchObject({ brokerCode: 'valtish', appType: 26, name: 'pro', isWeb: true, langType: '2' })
  expect($bus.isLogin).toBe(false)
  $bus.token = 'x'
  expect($bus.isLogin).toBe(true)
})
