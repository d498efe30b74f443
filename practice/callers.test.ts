/*
 * Checks isOwnCaller on pairs of host and origin: without an origin an own host is enough, a local
 * page must share the port, and a foreign host fails even without an origin.
 */
import { expect, it } from 'vitest'
import { isOwnCaller } from './callers'

it.each([
  ['jy.localhost:8400', undefined, true],
  ['127.0.0.1:8400', 'http://pc-valtish.localhost:8400', true],
  ['jy.localhost:8400', 'https://pages.client.invalid', true],
  ['jy.localhost:8400', 'client://pages', true],
  ['jy.localhost:8400', 'https://elsewhere.example', false],
  ['jy.localhost:8400', 'http://localhost.elsewhere.example:8400', false],
  ['jy.localhost:8400', 'http://localhost:3000', false],
  ['jy.localhost:8400', 'null', false],
  ['elsewhere.example:8400', undefined, false],
])('takes a request to %s from %s: %s', (host, origin, isTaken) =>
  expect(isOwnCaller({ host, origin })).toBe(isTaken),
)
