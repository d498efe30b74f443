import { AxiosError } from 'axios'
import type { ApiError, RequestConfig } from './httpClient'

const FIRST = 3_000
const LONGEST = 30_000

/**
 * For what must not wait half a minute for one lost answer: a request is given up after twice the time that the last
 * one took. Each that was given up makes the next one wait longer, so that a slow service gets to answer.
 */
export function createPatience() {
  let patience = FIRST
  return async <Answer>(ask: (config: RequestConfig) => Promise<Answer>): Promise<Answer> => {
    const begin = performance.now()
    try {
      const answer = await ask({ timeout: patience, retryTimes: 0 })
      patience = Math.min(Math.max(2 * (performance.now() - begin), FIRST), LONGEST)
      return answer
    } catch (error) {
      if ((error as ApiError).code === AxiosError.ETIMEDOUT) patience = Math.min(2 * patience, LONGEST)
      throw error
    }
  }
}
