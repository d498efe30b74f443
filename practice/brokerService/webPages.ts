import type { FastifyInstance, FastifyRequest } from 'fastify'
import { getUaParam } from '../../src/core/platform/pageParams'
import type { Text } from '../../src/core/texts/texts'
import type { Broker } from '../broker/broker'
import type { Session } from '../broker/sessions'
import { textIn } from '../service'
import { escape, HOST, htmlPage, languageOfPage, sessionOf } from './webPage'

/** The broker's web pages, as far as they are needed to see that a dialog shows the right one to the right user. */
export const webPages = (broker: Broker) => async (server: FastifyInstance) => {
  /** Turns a key, good for one use, into the login of this host, and goes on to the page that was meant. */
  server.get<{ Querystring: Record<string, string> }>(
    '/hqzx/redirect/token-key.html',
    { constraints: { host: HOST } },
    (request, reply) => {
      const { tokenKey = '', zvUserToken, targetUrl = '' } = request.query
      const target = URL.canParse(targetUrl) ? new URL(targetUrl) : undefined
      if (!target || !/^https?:$/.test(target.protocol) || !HOST.test(target.host))
        return reply.code(400).send('targetUrl is no page of this broker.')

      const session = zvUserToken ? broker.sessions.read(zvUserToken) : broker.sessions.useKey(tokenKey)
      if (session && target.host !== request.host) {
        // The page stands on another site of the broker, which takes the login in the same way.
        const key = broker.sessions.makeKey(session)
        const next = new URLSearchParams({ tokenKey: key, targetUrl })
        return reply.redirect(`${target.origin}/hqzx/redirect/token-key.html?${next}`)
      }
      // Dialogs of the web build show the page in a frame, where a cookie needs these marks.
      const marks = 'Path=/; HttpOnly; Secure; SameSite=None; Partitioned'
      const login = session ? broker.sessions.open(session) : ''
      return reply.header('set-cookie', `login=${login}; ${marks}`).redirect(target.href)
    },
  )

  for (const url of ['/', '/*'])
    server.get(url, { constraints: { host: HOST } }, (request, reply) => {
      return reply.type('text/html').send(page(request, sessionOf(broker, request)))
    })
}

const texts = {
  standsHere: ['券商页面将显示于此', '券商頁面將顯示於此', 'A page of the broker stands here'],
  user: ['登录用户', '登錄用戶', 'Logged in as'],
  nobody: ['未登录', '未登錄', 'Nobody'],
  account: ['资金账号', '資金賬號', 'Fund account'],
} satisfies Record<string, Text>

function page(request: FastifyRequest, session?: Session): string {
  const { url, headers } = request
  const { pathname, searchParams, search } = new URL(url, 'http://page')
  const param = (name: string) => getUaParam(name, headers['user-agent'] ?? '', search)
  const t = (text: Text) => textIn(text, languageOfPage(request))

  const asked = ['appType', 'langType', 'platform', 'fundAccount'].map((name) => [name, param(name)])
  const rows: [string, string][] = [
    [
      t(texts.user),
      session ? `${session.user.nickname} (${session.client?.clientId ?? '--'})` : t(texts.nobody),
    ],
    [t(texts.account), session?.account?.fundAccount ?? '--'],
    ...new Map([...asked, ...searchParams] as [string, string][]),
  ]
  const table = rows.map(([name, value]) => `<tr><th>${escape(name)}<td>${escape(value)}`).join('')
  return htmlPage(t(texts.standsHere), `<p>${escape(pathname)}</p>\n<table>${table}</table>`)
}
