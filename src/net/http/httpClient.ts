import axios, { AxiosError, isAxiosError, type AxiosRequestConfig } from 'axios'
import { $bus } from '../../core/session/bus'
import type { Check } from '../../core/checked'
import { $env } from '../../core/environment/env'
import { isOwnLogin } from '../../core/session/loginToken'
import { attemptHeaders, fixedHeaders, sessionHeaders, type HeaderRecord } from './commonHeaders'
import { exactIds } from './exactIds'
import { createPatience } from './patience'
import { readReply, SESSION_ENDED, type Reply } from './reply'
import { markTrade } from './tradesUnderWay'

/** What a failed operation rejects with: the server's own reply, or what is known of a lost request. */
export interface ApiError {
  code?: number | string
  /** For the user; empty where the caller has a text of its own. */
  msg?: string
  /** The server's text where `msg` was emptied. */
  apiMsg?: string
  data?: unknown
  /** HTTP status of a service that is missing or out of order. */
  statusCode?: number
}

/** What to tell the user about a failed call. */
export function failureText(error: unknown): string {
  const { msg, apiMsg } = (error ?? {}) as ApiError
  return msg || apiMsg || $env.errorTips
}

export interface RequestConfig extends Omit<AxiosRequestConfig, 'headers'> {
  headers?: HeaderRecord
  /** By which the caller gives the request up. */
  signal?: AbortSignal
  /** How often a request that timed out is sent again. */
  retryTimes?: number
  /** Its outcome is worth money: nobody leaves his account before the answer without being asked. */
  isTrade?: boolean
  /** It is given up as soon as the service should have answered. */
  isImpatient?: boolean
}

/** What is settled for all requests of an operation. `check`: a reply without a whole answer is a failure. */
type Settled<Answer> = RequestConfig & { check?: Check<Answer> }

/**
 * For requests that must not be carried out twice, such as an order or a guess at a password: after a time-out the
 * client doesn't send them again, since a lost answer is no proof of a lost request. It can't keep the browser from
 * repeating one whose connection broke; by the same `X-Request-Id` the services know that for one and the same.
 */
export const sendOnce: RequestConfig = { retryTimes: 0 }

/** For what its caller soon asks for again by itself: one lost answer must not hold it up for half a minute. */
export const askAgain: RequestConfig = { retryTimes: 0, isImpatient: true }

/** For orders, transfers, and whatever else moves money or shares. */
export const sendTrade: RequestConfig = { ...sendOnce, isTrade: true }

/**
 * An upload that is given up may still reach the server, and then undoes what was saved after it. So the client
 * waits for as long as one can be on its way, and sends none twice.
 */
export const uploadOfDocument: RequestConfig = { ...sendOnce, timeout: 120_000 }

/** For requests about customers of another broker than the session's. */
export const forAppType = (appType: number | string): RequestConfig => ({ headers: { 'X-Type': appType } })

/** A request of which method and path are settled. Resolves with the `data` of the reply. */
export type Operation<Params, Answer> = (
  ...args: Partial<Params> extends Params
    ? [params?: Params, config?: RequestConfig]
    : [params: Params, config?: RequestConfig]
) => Promise<Answer>

/** One attempt at a request, with all headers that it will carry. */
type Attempt = RequestConfig & { headers: HeaderRecord }

const FORM = { 'Content-Type': 'application/x-www-form-urlencoded' }

/** Speaks to one service: makes its operations, signs each request and reads the replies. */
export class HttpClient {
  private readonly headers = fixedHeaders()
  private readonly http = axios.create({
    timeout: 30_000,
    transitional: { clarifyTimeoutError: true },
    formSerializer: { indexes: true },
    transformResponse: [
      (body) => (typeof body === 'string' ? exactIds(body) : body),
      ...[axios.defaults.transformResponse ?? []].flat(),
    ],
  })
  private readonly inTime = createPatience()
  private readonly prefix: string = ''

  /** `configure` adds what only this service wants, at every attempt. */
  constructor(
    baseURL: string,
    private readonly configure?: (attempt: Attempt) => void,
  ) {
    this.changeBaseURL(baseURL)
  }

  changeBaseURL(url: string) {
    this.http.defaults.baseURL = url
  }

  /** The same client, with the prefix before every path. */
  createPrefix(prefix: string): HttpClient {
    return Object.create(this, { prefix: { value: this.prefix + prefix } })
  }

  get<Params extends object = object, Answer = unknown>(path: string, config?: Settled<Answer>) {
    return this.operation<Params, Answer>(path, (params) => ({ method: 'GET', params }), config)
  }

  post<Params extends object = object, Answer = unknown>(path: string, config?: Settled<Answer>) {
    return this.operation<Params, Answer>(path, (data) => ({ method: 'POST', data }), config)
  }

  put<Params extends object = object, Answer = unknown>(path: string, config?: Settled<Answer>) {
    return this.operation<Params, Answer>(path, (data) => ({ method: 'PUT', data }), config)
  }

  getForm<Params extends object = object, Answer = unknown>(path: string, config?: Settled<Answer>) {
    // Without a body, if only an empty one, the content type would not be sent.
    const encode = (params: object) => ({ method: 'GET', params, data: null, headers: FORM })
    return this.operation<Params, Answer>(path, encode, config)
  }

  postForm<Params extends object = object, Answer = unknown>(path: string, config?: Settled<Answer>) {
    return this.operation<Params, Answer>(path, (data) => ({ method: 'POST', data, headers: FORM }), config)
  }

  private operation<Params extends object, Answer>(
    path: string,
    encode: (params: object) => RequestConfig,
    { check, ...settled }: Settled<Answer> = {},
  ): Operation<Params, Answer> {
    const url = this.prefix + path
    return async (params?: Params, config: RequestConfig = {}) => {
      const encoded = encode(params ?? {})
      const headers = { ...encoded.headers, ...settled.headers, ...config.headers }
      const reply = this.send({ url, ...encoded, ...settled, ...config, headers })
      if (settled.isTrade) markTrade(reply)
      const data = await reply
      if (!check) return data as Answer
      const answer = check(data)
      if (answer === undefined) throw { code: 'ERR_ANSWER', msg: '', data } satisfies ApiError
      return answer
    }
  }

  private async send({
    retryTimes = 1,
    isTrade: _marked,
    isImpatient = false,
    ...request
  }: RequestConfig): Promise<unknown> {
    // Another window has logged out, or in to another account. The host page says for whom each of its pages is.
    if ($bus.isLogin && !isOwnLogin() && !$env.isQuelvar)
      throw { code: SESSION_ENDED, msg: '' } satisfies ApiError
    const headers = { ...this.headers, ...sessionHeaders(), ...request.headers }
    for (let retries = 0; ; retries++) {
      const attempt: Attempt = { ...request, headers: { ...headers, ...attemptHeaders() } }
      this.configure?.(attempt)
      try {
        const { data: reply } = await this.inTime(
          (late) => {
            const signal = attempt.signal ? AbortSignal.any([attempt.signal, late]) : late
            return this.http.request<Reply | null>({ ...attempt, signal })
          },
          isImpatient,
          attempt.url,
        )
        return readReply(reply, { token: headers.Authorization ?? '', address: this.http.getUri(attempt) })
      } catch (error) {
        if (!isAxiosError(error)) throw error
        if (error.code !== AxiosError.ETIMEDOUT || retries >= retryTimes) throw transportFailure(error)
      }
    }
  }
}

/** What went wrong on the way is for the console: it has no words in the user's language. */
function transportFailure({ code, status }: AxiosError): ApiError {
  if (code === AxiosError.ERR_NETWORK || [404, 500, 502, 504].includes(status ?? 0))
    return { statusCode: status, code: code ?? status, msg: '' }
  return { code, msg: '' }
}
