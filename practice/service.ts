import type { IncomingHttpHeaders } from 'node:http'
import type { Text } from '../src/core/texts/texts'

/** One request as the practice services see it: query and body joined, whatever the encoding was. */
export interface Call {
  params: Record<string, unknown>
  headers: IncomingHttpHeaders
  host: string
}

/** Answers by method and path. What a handler returns becomes the `data` of the reply. */
export type Service = Record<`${'GET' | 'POST' | 'PUT'} /${string}`, (call: Call) => unknown>

/** The same answers, below a path. */
export function below(prefix: `/${string}`, service: Service): Service {
  const entries = Object.entries(service).map(([call, answer]) => [call.replace(' ', ` ${prefix}`), answer])
  return Object.fromEntries(entries)
}

/** An answer that is no record, such as a picture. */
export class Content {
  constructor(
    readonly type: string,
    readonly body: string | Buffer,
  ) {}
}

/** A reply with a code other than 0. */
export class Refusal extends Error {
  constructor(
    readonly code: number,
    readonly msg: string | Text,
    readonly data: unknown = null,
  ) {
    super(typeof msg === 'string' ? msg : msg[0])
  }
}

/** The text in the language that the client asks for. */
export const inLanguage = (text: string | Text, headers: IncomingHttpHeaders): string =>
  textIn(text, languageOf(headers))

/** 1 simplified Chinese, 2 traditional Chinese, 3 English. */
export const languageOf = (headers: IncomingHttpHeaders) => Number(headers['x-lang'] ?? 1)

export const textIn = (text: string | Text, language: number): string =>
  typeof text === 'string' ? text : text[language - 1] || text[0]

/** Where the broker's web pages stand. */
export const SITE = 'http://h5-practice.localhost:8400'

/** Addresses are written with the usual port of these services. Where they run on another, it takes its place. */
export const onThisPort = (text: string, { host }: Call) => text.replaceAll(':8400', `:${host.split(':')[1]}`)
