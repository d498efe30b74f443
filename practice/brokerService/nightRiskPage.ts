/*
 * Serves one page under two methods: GET shows the risk text, and POST records that the user
 * accepts it. All that is kept is one bit in the user's confirmed flags, so the GET that follows
 * the redirect finds it set and shows the accepted line in place of the button. Without a session,
 * the page has only the risk text.
 */
import type { FastifyInstance } from 'fastify'
import type { Text } from '../../src/core/texts/texts'
import type { Broker } from '../broker/broker'
import { Confirmed } from '../broker/users'
import { textIn } from '../service'
import { escape, HOST, htmlPage, languageOfPage, sessionOf } from './webPage'

const PAGE = '/hqzx/market/risk-disclosure.html'

/** The page on which a user accepts the risks of trading US stocks at night. */
export const nightRiskPage = (broker: Broker) => async (server: FastifyInstance) => {
  const constraints = { host: HOST }

  server.get(PAGE, { constraints }, (request, reply) => {
    const language = languageOfPage(request)
    const t = (text: Text) => escape(textIn(text, language))
    const user = sessionOf(broker, request)?.user
    const isAccepted = user && user.confirmed & Confirmed.usNight
    const form = `<form method="post"><button>${t(texts.accept)}</button></form>`
    const answer = isAccepted ? `<p>${t(texts.accepted)}</p>` : form
    return reply
      .type('text/html')
      .send(htmlPage(textIn(texts.title, language), `<p>${t(texts.risk)}</p>${user ? answer : ''}`))
  })

  server.post(PAGE, { constraints }, (request, reply) => {
    const user = sessionOf(broker, request)?.user
    // Or-ing sets this bit and leaves the user's other confirmations alone, so posting twice
    // changes nothing more. Without a session nothing is recorded, yet the redirect still follows.
    if (user) user.confirmed |= Confirmed.usNight
    return reply.redirect(request.url, 303)
  })
}

const texts = {
  title: ['美股夜盘交易风险披露', '美股夜盤交易風險披露', 'Risks of trading US stocks at night'],
  risk: [
    '夜盘成交较少，价格波动可能较大，订单可能无法成交。',
    '夜盤成交較少，價格波動可能較大，訂單可能無法成交。',
    'Little is traded at night: prices may move far, and orders may not be filled.',
  ],
  accept: ['我已了解并接受', '我已了解並接受', 'I understand and accept'],
  accepted: ['您已接受', '您已接受', 'You have accepted this'],
} satisfies Record<string, Text>
