import { expect, it } from 'vitest'
import { $bus } from './bus'
import { dropUnfinishedToken, holdUnfinishedToken, loginToken, storeFinishedToken } from './loginToken'
import { $settingsStore } from './settings'

const stored = () => $settingsStore.getSecret('secret-auth')

it('authorises the steps of a login without a trace for a restart to find', () => {
  holdUnfinishedToken('half')
  expect([loginToken(), stored(), $bus.isLogin]).toEqual(['half', undefined, false])
  dropUnfinishedToken()
  expect(loginToken()).toBe('')
})

it('keeps a finished login, and nothing of the user before', () => {
  const records = ['userInfoAggregation', 'selfStock']
  for (const record of records) $settingsStore.put(record, 'the user before')
  holdUnfinishedToken('half')
  storeFinishedToken('whole')
  dropUnfinishedToken()
  expect([loginToken(), stored(), $bus.isLogin]).toEqual(['whole', 'whole', true])
  expect(records.map((record) => $settingsStore.get(record))).toEqual([undefined, undefined])
})
