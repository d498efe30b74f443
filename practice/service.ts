import type { IncomingHttpHeaders } from 'node:http'

/** One request as the practice services see it: query and body joined, whatever the encoding was. */
export interface Call {
  params: Record<string, unknown>
  headers: IncomingHttpHeaders
  host: string
}

/** Answers by method and path. What a handler returns becomes the `data` of the reply. */
export type Service = Record<`${'GET' | 'POST' | 'PUT'} /${string}`, (call: Call) => unknown>

/** A reply with a code other than 0. */
export class Refusal extends Error {
  constructor(
    readonly code: number,
    readonly msg: string,
    readonly data: unknown = null,
  ) {
    super(msg)
  }
}
