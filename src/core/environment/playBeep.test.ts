import { existsSync } from 'node:fs'
import { beforeEach, expect, test, vi } from 'vitest'
import { formerBeeps, offeredBeeps, playBeep } from './playBeep'
import { $settingsStore } from '../settings/settings'

const playing = new Set<string>()

beforeEach(() => {
  playing.clear()
  document.body.replaceChildren()
  vi.spyOn(HTMLMediaElement.prototype, 'play').mockImplementation(async function (this: HTMLMediaElement) {
    playing.add(this.dataset.type!)
  })
  vi.spyOn(HTMLMediaElement.prototype, 'pause').mockImplementation(function (this: HTMLMediaElement) {
    playing.delete(this.dataset.type!)
  })
})

function beep(sound?: string) {
  if (sound) $settingsStore.put('settings_beep_order', sound)
  else $settingsStore.remove('settings_beep_order')
  playBeep('settings_beep_order')
  return document.querySelectorAll('audio').length
}

test('a new beep cuts off the last one and keeps one player for each sound', () => {
  expect(beep('ring')).toBe(1)
  expect(beep('stone')).toBe(2)
  expect([...playing]).toEqual(['stone'])
  expect(beep('ring')).toBe(2)
  expect([...playing]).toEqual(['ring'])
})

test.each([undefined, 'none', 'no-such-sound'])('%s stays silent', (sound) => {
  expect(beep(sound)).toBe(0)
})

test('every sound has its file', () => {
  const sounds = [...offeredBeeps, ...formerBeeps].filter((sound) => sound !== 'none')
  for (const sound of sounds) {
    beep(sound)
    const player = document.querySelector<HTMLAudioElement>(`audio[data-type="${sound}"]`)
    expect(existsSync(`.${new URL(player!.src).pathname}`), sound).toBe(true)
  }
})
