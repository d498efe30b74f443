import { $env, type LangType } from '../environment/env'

/** A text, or a text that takes arguments. */
type Entry = string | ((...args: never[]) => string)
/** One text in simplified Chinese, traditional Chinese and English. */
export type Text<T extends Entry = string> = readonly [zhCHS: T, zhCHT?: T, en?: T]

const PLACES: Record<LangType, 0 | 1 | 2> = { '1': 0, '2': 1, '3': 2 }

/** The text in the current language; where that was left out, the simplified Chinese one. */
export function $t<T extends Entry>(text: Text<T>): T {
  return text[PLACES[$env.langType]] ?? text[0]
}

/** A table of texts in the current language, read as plain fields. */
export function makeI18n<S extends Record<string, Text<Entry>>>(source: S) {
  return Object.fromEntries(Object.entries(source).map(([key, text]) => [key, $t(text)])) as {
    readonly [K in keyof S]: S[K][0] extends string ? string : S[K][0]
  }
}
