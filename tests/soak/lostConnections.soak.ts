import { setTimeout as wait } from 'node:timers/promises'
import { afterAll, beforeAll, expect, test, vi } from 'vitest'
import { createMarket } from '../../practice/market/market'
import { createPractice } from '../../practice/server'
import { createDevice, encrypted } from '../../practice/testClient'
import { $bus } from '../../src/core/session/bus'
import { storeFinishedToken } from '../../src/core/session/loginToken'
import { parseStockIdStr } from '../../src/core/session/stockId'
import { qdHttp } from '../../src/net/http/clients'
import { readBody, readCommand, socketCommand } from '../../src/net/push/frames'
import type { PushSocket } from '../../src/net/push/pushSocket'
import { openPlainSocket } from '../standInServer'
import { windowPush } from '../../src/net/push/windowPush'
import { quoteApi } from '../../src/net/calls/quoteApi'
import { quoteLevelsOf } from '../../src/net/quotes/quoteLevels'
import { QuoteRefresher } from '../../src/net/quotes/quoteRefresher'
import { layQuote, type QuoteRow } from '../../src/net/records/quoteRow'

const MINUTE = 60_000
/** What pushes tell. */
const MOVING =
  'latestPrice,netchng,open,high,low,volume,amount,latestTime,pos,brokerData,msInfo,sQuote'.split(',')
const QUOTES = '/quotes-dataservice-app'

let practice: Awaited<ReturnType<typeof createPractice>>
let device: ReturnType<typeof createDevice>

/** How often each topic has been subscribed, by the connection that is open now. */
let subscriptions = new Map<string, number>()

vi.mock('../../src/net/push/pushSocket', () => ({
  /** Leads to the practice services, and keeps count. */
  openPushSocket: (_address: string, beatTime: number): PushSocket => {
    subscriptions = new Map()
    const socket = openPlainSocket(`ws://127.0.0.1:${practice.port}/ws`, beatTime)
    const { send } = socket
    socket.send = (frame) => {
      count(frame)
      send(frame)
    }
    return socket
  },
}))

function count(frame: Uint8Array) {
  const change = { [socketCommand.subscribe]: 1, [socketCommand.cancel]: -1 }[readCommand(frame)]
  if (!change) return
  for (const topic of readBody<{ topic: string[] }>(frame)!.topic)
    subscriptions.set(topic, (subscriptions.get(topic) ?? 0) + change)
}

beforeAll(async () => {
  vi.spyOn(console, 'info').mockImplementation(() => {})
  vi.spyOn(console, 'error').mockImplementation(() => {}) // the page notes each failed request
  vi.spyOn(console, 'warn').mockImplementation(() => {})
  practice = await createPractice({ port: 0 })
  // The services answer only pages of the client.
  const { happyDOM } = window as unknown as { happyDOM: { setURL(address: string): void } }
  happyDOM.setURL(`http://pc-valtish.localhost:${practice.port}/`)
  qdHttp.changeBaseURL(`http://127.0.0.1:${practice.port}`)

  device = createDevice(practice.port)
  await device.post('/lumo-desk/api/user/login-phone-pwd/v1', {
    areaCode: '852',
    phoneNumber: encrypted('60000001'),
    userType: 0,
    password: encrypted('practice1'),
  })
  const { data: user } = await device.get('/lumo-desk/api/user/get-current-user/v1', { activateToken: true })
  Object.assign($bus, quoteLevelsOf(user))
  Object.assign($bus, { uuid: user.uuid, userQuotaInfo: user.userQuotaInfo })
  storeFinishedToken(device.token)
})
afterAll(async () => {
  windowPush.connection.close()
  await practice.close()
})

/** A table that shows a few stocks of a list, and scrolls. */
function openScreen(list: string[]) {
  const rows = new Map<string, QuoteRow>()
  const inView = () => {
    const first = Math.floor(Math.random() * (list.length - 20))
    return list.slice(first, first + 20)
  }
  const refresher = new QuoteRefresher(
    inView(),
    (news) => {
      for (const [id, row] of Object.entries(news)) rows.set(id, layQuote(rows.get(id), row))
    },
    { httpProps: [], socketScene: 'full' },
  )
  const scroll = () => {
    refresher.setIds(inView())
    refresher.renew()
  }
  return { rows, refresher, scroll }
}

const pick = <T>(list: T[]) => list[Math.floor(Math.random() * list.length)]!
const fault = (what: object) => device.post('/practice/faults', what)

test('after a minute of lost connections every screen is as it should be', async () => {
  const listed = [...createMarket().listings.keys()]
  const someOf = (market: string) => listed.filter((id) => id.startsWith(market)).slice(0, 60)
  const [hk, us, sh] = ['hk', 'us', 'sh'].map(someOf)
  const screens = [openScreen(hk!), openScreen([...hk!, ...us!]), openScreen(sh!)]

  const troubles = [
    () => fault({ path: '/ws', kind: 'drop' }),
    () => fault({ path: '/ws', kind: 'refuse', times: 1 }),
    () => fault({ path: QUOTES, kind: 'fail', times: 2 }),
    () => windowPush.connection.connect(),
    () => pick(screens).scroll(),
  ]
  for (const end = Date.now() + MINUTE; Date.now() < end; await wait(Math.random() * 1500))
    await pick(troubles)()
  await device.put('/practice/faults', { faults: [] })

  const wanted = new Set(screens.flatMap(({ refresher }) => refresher.getTopics(refresher.ids)))
  await vi.waitFor(
    async () => {
      const { data: push } = await device.get('/practice/push')
      expect(push.connections).toBe(1)
      expect(new Set(push.topics)).toEqual(wanted)
    },
    { timeout: 15_000 },
  )
  expect([...subscriptions].filter(([, times]) => times).sort()).toEqual(
    [...wanted].map((topic) => [topic, 1]).sort(),
  )

  for (const { rows, refresher } of screens)
    for (const id of refresher.ids)
      await vi.waitFor(
        async () => {
          const { list } = await quoteApi.quoteDetail({ ids: [parseStockIdStr(id)], props: MOVING, level: 4 })
          delete list[0]!.sQuote?.latestTime // the moment of asking
          expect(rows.get(id)).toMatchObject(list[0]!)
        },
        { timeout: 10_000 },
      )
})
