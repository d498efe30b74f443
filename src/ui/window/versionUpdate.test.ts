import { nextTick } from 'vue'
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest'
import { $env } from '../../core/environment/env'
import { $settingsStore } from '../../core/settings/settings'
import { checkVersion, forceCheckVersion } from './versionUpdate'

vi.mock(import('../../core/environment/env'), async (load) => {
  const real = await load()
  return { ...real, $env: { ...real.$env, isWeb: false } }
})

const DAY = 86_400
const anUpdate = {
  update: true,
  versionNo: '9.0.0',
  content: 'Faster\n<b>charts</b>',
  filePath: 'https://download.example/9',
  updateMode: 2,
  times: 3,
  seconds: DAY,
}
const answering = (part: Partial<typeof anUpdate>) => async () => ({ ...anUpdate, ...part })

/** The buttons of the notice that a check brings up; none: it brings up nothing. */
async function buttonsAfter(check: Promise<void>) {
  await check
  await nextTick()
  const buttons = [...document.querySelectorAll<HTMLElement>('.el-message-box__btns button')]
  document.body.innerHTML = ''
  return buttons.map((button) => button.textContent)
}

beforeEach(() => {
  vi.useFakeTimers({ toFake: ['Date'] })
  $settingsStore.clearAll()
})
afterEach(() => void vi.useRealTimers())

describe('at the start', () => {
  const offer = () => buttonsAfter(checkVersion(answering({})))

  it('offers an update a few times, with time between, and anew after an upgrade', async () => {
    const shown = []
    for (const days of [0, 0.5, 1, 1, 1]) {
      vi.setSystemTime(Date.now() + days * DAY * 1000)
      shown.push((await offer()).length)
    }
    expect(shown).toEqual([2, 0, 2, 2, 0])

    $settingsStore.put('Version_Dialog_Last_Vertion', 'an older one')
    expect(await offer()).toHaveLength(2)
    expect($settingsStore.get('Version_Dialog_Last_Vertion')).toBe($env.version)
  })

  it('shows a required update at every start, with no way to put it off', async () => {
    for (const _ of [1, 2, 3, 4])
      expect(await buttonsAfter(checkVersion(answering({ updateMode: 1 })))).toEqual(['立即更新'])
  })

  it('says nothing when there is no update, nor until there is an answer', async () => {
    expect(await buttonsAfter(checkVersion(answering({ update: false })))).toEqual([])
    void checkVersion(() => Promise.reject({ msg: 'Gone' }))
    expect(await buttonsAfter(Promise.resolve())).toEqual([])
    expect(document.body.textContent).toBe('')
  })
})

it('answers a user who asks, in any case', async () => {
  expect(await buttonsAfter(forceCheckVersion(answering({ times: 0 })))).toHaveLength(2)
  await forceCheckVersion(answering({ update: false }))
  await forceCheckVersion(() => Promise.reject({}))
  await nextTick()
  expect(document.body.textContent).toContain(`當前版本${$env.version}，已是最新版本`)
  expect(document.body.textContent).toContain($env.errorTips)
})
