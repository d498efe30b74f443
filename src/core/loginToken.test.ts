import { beforeEach, expect, it } from 'vitest'
import { $bus } from './bus'
import { dropUnfinishedToken, storeFinishedToken, storeUnfinishedToken } from './loginToken'
import { $settingsStore } from './settings'

const stored = () => $settingsStore.getSecret('secret-auth')

beforeEach(() => {
  $settingsStore.put('userInfoAggregation', 'the user before')
  storeUnfinishedToken('half')
})

it('does not let a restart skip what a login still lacks', () => {
  expect(stored()).toBe('half')
  expect($bus.isLogin).toBe(false)
  $bus.token = 'half' // as a new page reads it
  dropUnfinishedToken()
  expect(stored()).toBeUndefined()
  expect($bus.isLogin).toBe(false)
})

it('keeps a finished login over restarts, and nothing of the user before', () => {
  storeFinishedToken('whole')
  dropUnfinishedToken()
  expect(stored()).toBe('whole')
  expect($bus.isLogin).toBe(true)
  expect($settingsStore.get('userInfoAggregation')).toBeUndefined()
})
