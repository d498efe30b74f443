import type { Text } from '../../src/core/texts/texts'
import { AlertFrequency, AlertStatus, type StockAlertRule } from '../../src/net/records/alertRules'
import type { Broker } from '../broker/broker'
import { MessageType } from '../broker/messages'
import type { User } from '../broker/users'
import type { PracticeMarket, Security } from '../market/market'
import { Refusal } from '../service'
import { events, figures, type Span } from './occasions'
import { tellAlert } from './tellAlert'

const MINUTE = 60_000

interface Alert {
  rule: StockAlertRule
  security: Security
  /** What came until then has been looked at. */
  seen: number
  /** The figure is there already: it has to leave and come again. */
  isThere: boolean
  /** When it last spoke, and on which trading day. */
  told?: { time: number; day: number }
}

const refusals = {
  unknownStock: [806101, ['没有该股票', '沒有該股票', 'There is no such stock']],
  unknownRule: [806102, ['没有该提醒', '沒有該提醒', 'There is no such alert']],
  unreadable: [806103, ['提醒设置有误', '提醒設置有誤', 'This is no alert']],
  twice: [806104, ['该提醒已存在', '該提醒已存在', 'The alert already exists']],
} satisfies Record<string, [number, Text]>

function refuse(reason: keyof typeof refusals) {
  const [code, text] = refusals[reason]
  return new Refusal(code, text as Text)
}

export type Alerts = ReturnType<typeof createAlerts>

/** What each user wants to be told of stocks: in his inbox and, if he likes, on his screen at once. */
export function createAlerts(market: PracticeMarket, broker: Broker) {
  const alerts = new Map<User, Alert[]>()
  const silent = new Set<User>()
  let lastId = 0
  const alertsOf = (user: User) => alerts.get(user) ?? []

  /** Notes what has come since the last look, and tells whether the user is to hear of it. */
  function isDue(alert: Alert, now: number): boolean {
    const { rule, security, told, isThere: wasThere } = alert
    // Somebody may have set the clock back.
    const span: Span = { security, from: Math.min(alert.seen, now), to: now }
    alert.seen = now
    const { ntfType, ntfValue = 0, formShowType } = rule
    const reaches = (some: Span) => ntfType !== undefined && !!figures[ntfType]?.reaches(some, ntfValue)
    const comes = formShowType === undefined ? reaches(span) : !!events[formShowType]?.happens(span)
    alert.isThere = comes && reaches({ ...span, from: now })

    if (!comes || rule.notifyType === AlertFrequency.once) return comes
    if (rule.notifyType === AlertFrequency.daily) return told?.day !== security.hours.dayAt(now)
    // A price that goes to and fro around the value would else speak every second.
    return !wasThere && !(told && Math.abs(now - told.time) < MINUTE)
  }

  function tell(user: User, { rule, security }: Alert, now: number) {
    const message = { msgType: MessageType.priceAlert, ...tellAlert(security, now, rule) }
    broker.messages.add(user, message)
    if (!silent.has(user)) broker.notify({ uuid: user.uuid, ...message })
  }

  return {
    rulesOf: (user: User) => alertsOf(user).map(({ rule }) => rule),

    /** Adds a rule, or puts it in the place of the one with its id. What it waits for counts from now on. */
    put(user: User, wish: Partial<StockAlertRule>, id?: string) {
      const security = market.find(String(wish.stockMarket), String(wish.stockCode))
      if (!security) throw refuse('unknownStock')
      const list = alertsOf(user)
      const replaced = list.find(({ rule }) => rule.id === id)
      if (id !== undefined && replaced?.security !== security) throw refuse('unknownRule')

      const { notifyType = 0, status = 0 } = wish
      const isKnown = (codes: object, code?: number) => code !== undefined && Object.hasOwn(codes, code)
      const { ntfType, ntfValue, formShowType } = wish
      const isFigure = isKnown(figures, ntfType) && Number.isFinite(ntfValue)
      const isRule =
        (isFigure || isKnown(events, formShowType)) &&
        [1, 2, 3].includes(notifyType) &&
        [1, 2].includes(status)
      if (!isRule) throw refuse('unreadable')
      const isTwice = (other: Alert) =>
        other !== replaced && other.security === security && other.rule.formShowType === formShowType
      if (!isFigure && list.some(isTwice)) throw refuse('twice')

      const { market: stockMarket, symbol: stockCode } = security
      const rule: StockAlertRule = {
        ...{ id: id ?? String(++lastId), stockMarket, stockCode, notifyType, status },
        ...(isFigure ? { ntfType, ntfValue } : { formShowType }),
      }
      const alert = { rule, security, seen: market.now(), isThere: false }
      alerts.set(user, replaced ? list.map((one) => (one === replaced ? alert : one)) : [...list, alert])
    },

    remove(user: User, isMeant: (rule: StockAlertRule) => boolean) {
      alerts.set(
        user,
        alertsOf(user).filter(({ rule }) => !isMeant(rule)),
      )
    },

    isSilent: (user: User) => silent.has(user),
    silence: (user: User, isSilent: boolean) => void (isSilent ? silent.add(user) : silent.delete(user)),

    /** Looks at the market for everybody. */
    watch() {
      const now = market.now()
      for (const [user, list] of alerts)
        for (const alert of list) {
          if (alert.rule.status !== AlertStatus.on || !isDue(alert, now)) continue
          alert.told = { time: now, day: alert.security.hours.dayAt(now) }
          if (alert.rule.notifyType === AlertFrequency.once) alert.rule.status = AlertStatus.off
          tell(user, alert, now)
        }
    },
  }
}
