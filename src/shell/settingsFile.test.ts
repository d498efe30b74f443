import { mkdirSync, mkdtempSync, readdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs'
import os from 'node:os'
import path from 'node:path'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { openSettingsFile } from './settingsFile'

let folder: string
beforeEach(() => void (folder = mkdtempSync(path.join(os.tmpdir(), 'settings-'))))
afterEach(() => rmSync(folder, { recursive: true }))

const entry = (value: unknown) => ({ value, time: null })

it('keeps what an earlier program has written, and writes changes in one go', async () => {
  const file = path.join(folder, 'settings.json')
  writeFileSync(file, '{ "langType": { "value": "2", "time": null }, "tip": { "value": 1, "time": 5 } }')
  const settings = openSettingsFile(file)
  settings.write('skinType', entry('black'))
  settings.write('tip', undefined)
  expect(settings.read('skinType')).toEqual(entry('black'))

  await vi.waitFor(() =>
    expect(JSON.parse(readFileSync(file, 'utf8'))).toEqual({
      langType: entry('2'),
      skinType: entry('black'),
    }),
  )
  expect(readdirSync(folder)).toEqual(['settings.json'])
})

it.each(['{ "langType": {', '', '[]', 'null'])(
  'sets an unreadable file aside and starts anew: %j',
  (text) => {
    const file = path.join(folder, 'settings.json')
    writeFileSync(file, text)
    const tell = vi.spyOn(console, 'error').mockImplementation(() => {})
    const settings = openSettingsFile(file)
    expect(settings.entries()).toEqual({})

    const aside = readdirSync(folder)[0]!
    expect(readFileSync(path.join(folder, aside), 'utf8')).toBe(text)
    expect(tell.mock.lastCall?.[0]).toContain(aside)

    settings.write('langType', entry('1'))
    settings.flush()
    expect(JSON.parse(readFileSync(file, 'utf8'))).toEqual({ langType: entry('1') })
    tell.mockRestore()
  },
)

it('goes on in memory where the file cannot be written, and tries again at the end', () => {
  const file = path.join(folder, 'settings.json')
  mkdirSync(`${file}.new`)
  const tell = vi.spyOn(console, 'error').mockImplementation(() => {})
  const settings = openSettingsFile(file)
  settings.write('langType', entry('1'))
  settings.flush()
  expect(settings.read('langType')).toEqual(entry('1'))
  expect(tell).toHaveBeenCalledOnce()
  tell.mockRestore()

  rmSync(`${file}.new`, { recursive: true })
  settings.flush()
  expect(JSON.parse(readFileSync(file, 'utf8'))).toEqual({ langType: entry('1') })
})
