import { expect, it } from 'vitest'
import { $bus } from './bus'
import { loginToken, storeFinishedToken } from './loginToken'
import { $settingsStore } from '../settings/settings'

it('keeps a finished login, and nothing of the user before', () => {
  const records = ['userInfoAggregation', 'selfStock'] as const
  for (const record of records) $settingsStore.put(record, 'the user before')
  storeFinishedToken('whole')
  expect([loginToken(), $bus.isLogin]).toEqual(['whole', true])
  expect(records.map((record) => $settingsStore.get(record))).toEqual([undefined, undefined])
})
