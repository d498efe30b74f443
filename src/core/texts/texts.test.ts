/*
 * Checks that `$t` and `makeI18n` choose a text by the stored language and fall back to the first
 * entry.
 */
import { afterEach, expect, it, vi } from 'vitest'

afterEach(() => localStorage.clear())

it.each([
  ['1', ['一', '股', '三', '1 只']],
  ['2', ['壹', '股', '三', '1 隻']],
  ['3', ['one', '', '三', '1 item']],
])('speaks language %s, and simplified Chinese where a text is left out', async (langType, texts) => {
  localStorage.setItem('settings.langType', JSON.stringify({ value: langType, time: null }))
  // `texts` and the environment it imports must load anew after the language is stored, hence the
  // reset and the late import.
  vi.resetModules()
  const { $t, makeI18n } = await import('./texts')
  const table = makeI18n({
    unit: ['股', '股', ''],
    three: ['三'],
    count: [(n: number) => `${n} 只`, (n: number) => `${n} 隻`, (n: number) => `${n} item`],
  })
  expect([$t(['一', '壹', 'one']), table.unit, table.three, table.count(1)]).toEqual(texts)
})
