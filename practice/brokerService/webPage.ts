/** What the broker's web pages have in common. */
import type { FastifyRequest } from 'fastify'
import { getUaParam } from '../../src/core/platform/pageParams'
import type { Broker } from '../broker/broker'
import type { Session } from '../broker/sessions'

/**
 * Matched against the Host of a request, to choose the broker's routes, and against the host of a
 * redirect target. h5-valtish.localhost:8400 matches.
 */
export const HOST = /^h5-/

/** Whom the login of this host names. */
export const sessionOf = ({ sessions }: Broker, { headers }: FastifyRequest): Session | undefined =>
  sessions.read(/(?:^|; )login=([^;]*)/.exec(headers.cookie ?? '')?.[1])

/**
 * The request's url is only a path, so a made-up base lets URL parse it; just the query is used. A
 * langType that is absent, no number or 0 ends up as 2.
 */
export const languageOfPage = ({ url, headers }: FastifyRequest) =>
  Number(getUaParam('langType', headers['user-agent'] ?? '', new URL(url, 'http://page').search)) || 2

/**
 * One pass replaces the five characters by numeric references, "<" by "&#60;", so the new
 * ampersands are not escaped again. Quotes are included for attribute values.
 */
export const escape = (text: string) => text.replace(/[&<>"']/g, (char) => `&#${char.charCodeAt(0)};`)

/** `body` is markup. */
export const htmlPage = (title: string, body: string) => `<!doctype html>
<meta charset="utf-8">
<meta name="viewport" content="width=device-width">
<title>${escape(title)}</title>
<style>
  body { margin: 24px; font: 14px/1.6 system-ui, sans-serif; color: #333; overflow-wrap: anywhere }
  h1 { font-size: 18px }
  th { padding-right: 16px; text-align: left; font-weight: normal; color: #888; white-space: nowrap }
  label { display: block; margin-top: 12px; color: #888 }
  select, input { box-sizing: border-box; width: 100%; padding: 8px; font: inherit }
  button { margin: 16px 8px 0 0; padding: 8px 16px; font: inherit }
  [role=alert] { color: #c00 }
</style>
<h1>${escape(title)}</h1>
${body}`
