/*
 * Answers calls about broker holdings, short selling and holdings through the connect scheme, all
 * worked out from the practice market's custody figures and daily bars. The calls that list days
 * share `page`, which reads the bars, asks a callback for the extra columns and tells where the
 * next page starts. The broker ranking and the summary of changes build their own replies by
 * comparing holdings on two days. Nothing is kept between calls: the time comes from the call's
 * view, and a client goes on by sending back `nextPageRef`.
 */
import type { Sent } from '../../src/core/price'
import {
  BrokerRank,
  type AnalysisDay,
  type AnalysisPage,
  type BrokerHoldingDay,
  type BrokerRanking,
  type ConnectChange,
  type ConnectHoldingDay,
  type ShortSellingDay,
} from '../../src/net/records/analysisRecords'
import { KLineDirection, KLineType } from '../../src/net/records/klineTypes'
import { partOfDay } from '../market/activity'
import { readBars } from '../market/bars'
import { brokerHoldings, connectHolding, shortPart } from '../market/custody'
import { dateNumber, dateOf, readDay, type Day } from '../market/exchanges'
import type { Security } from '../market/market'
import type { Call, Service } from '../service'
import type { QuoteDesk } from './desk'
import { percentOf } from './percent'

const TOP = 10
/**
 * A rank that is missing here has no period to compare over, and `broker/list` then answers with
 * the holdings themselves instead of net buying and selling.
 */
const periods: Partial<Record<BrokerRank, number>> = {
  [BrokerRank.today]: 1,
  [BrokerRank.day]: 1,
  [BrokerRank.days5]: 5,
  [BrokerRank.days20]: 20,
  [BrokerRank.days60]: 60,
}

/** What the Hong Kong exchange publishes about the holders and sellers of a stock. Whole days, but for the ranking of today: it follows the hours. */
export function analysis({ find, viewOf }: QuoteDesk): Service {
  // `today` is the trading day at the time of the call's view, not at that of the system clock.
  const open = (call: Call) => {
    const security = find(call.params)
    const { time } = viewOf(security, call)
    return { security, time, today: security.hours.dayAt(time) }
  }

  /** A page of days before the one that `nextPageRef` names, each with what `read` adds. */
  function page<Row>(
    call: Call,
    read: (security: Security, day: Day, volume: number) => Omit<Row, keyof AnalysisDay> | undefined,
  ): Sent<AnalysisPage<AnalysisDay & Omit<Row, keyof AnalysisDay>>> {
    const { security, time, today } = open(call)
    // Without a `nextPageRef`, Number gives NaN and the page starts before today, so the
    // unfinished day is left out. The day named by the reference is left out too, since it was the
    // last row of the page before.
    const before = Number(call.params.nextPageRef) || today
    // A bar's stamp has the date in front of nine digits for the time: 20260602 becomes
    // 20260602000000000. `Math.floor(bar.stamp / 1e9)` below takes the date out again.
    const until = dateNumber(dateOf(before - 1)) * 1e9
    const bars = readBars(security, time, {
      type: KLineType.KT_DAY,
      direction: KLineDirection.KD_NONE,
      count: Number(call.params.size ?? 60),
      until,
    }).reverse()
    // The bars now run from newest to oldest. A day for which `read` returns undefined gets no
    // row, so a page can hold fewer rows than `size`.
    const list = bars.flatMap((bar) => {
      const date = Math.floor(bar.stamp / 1e9)
      const more = read(security, readDay(date), bar.volume)
      const { open, close, preClose } = bar
      const netchng = close - preClose
      return more ? [{ date, open, close, netchng, pctchng: percentOf(netchng, preClose), ...more }] : []
    })
    // An empty list falls back to the first day, which makes `hasMore` false and ends the paging
    // instead of sending a reference to nowhere.
    const last = list.length ? readDay(list.at(-1)!.date) : security.firstDay
    const hasMore = last > security.firstDay
    return {
      ...{ list, hasMore, priceBase: security.priceBase },
      ...(hasMore && { nextPageRef: last }),
    } as never
  }

  return {
    'GET /api/v1/broker/list'(call): BrokerRanking {
      const { security, time, today } = open(call)
      const type = Number(call.params.type) as BrokerRank
      const isToday = type === BrokerRank.today
      const last = isToday ? today : today - 1
      const { stamp, minuteStamp } = security.hours
      // Twelve digits reach down to the minute. The ranking of today carries the time of the view;
      // the others carry 16:00 of the last whole day.
      const latestTime = String(isToday ? stamp(time) : minuteStamp(last, 16 * 60)).slice(0, 12)
      const holdings = brokerHoldings(security, last)
      const days = periods[type]
      if (!days) {
        const ratioOf = (shares: number) => percentOf(shares, security.issuedShares)
        // Brokers whose ratio comes out as zero are dropped, also from `brokerCount` and the
        // total. The filter makes a new array, so the sort below leaves `holdings` in its order.
        const held = holdings.filter(({ shares }) => ratioOf(shares))
        return {
          latestTime,
          blist: held
            .sort((a, b) => b.shares - a.shares)
            .map(({ code, shares }) => ({ brokerCode: code, holdRatio: ratioOf(shares) })),
          brokerCount: held.length,
          totalHoldRatio: ratioOf(held.reduce((all, { shares }) => all + shares, 0)),
        }
      }
      // The two lists are matched by place, not by code, so `brokerHoldings` has to give the
      // brokers in the same order for both days.
      const before = brokerHoldings(security, last - days)
      // Today's net trading grows with the hours: when half of the day's activity has passed, a
      // change of 40,000 shares shows as 20,000. Finished days count in full.
      const passed = isToday ? partOfDay(security, today, time) : 1
      const net = holdings
        .map(({ code, shares }, place) => ({
          brokerCode: code,
          holdVolume: Math.round((shares - before[place]!.shares) * passed),
        }))
        .sort((a, b) => b.holdVolume - a.holdVolume)
      // The sign filters keep a broker out of both lists when there are too few to fill them, and
      // leave out those with no net change. `slist` starts with the largest seller.
      return {
        latestTime,
        blist: net.slice(0, TOP).filter(({ holdVolume }) => holdVolume > 0),
        slist: net
          .slice(-TOP)
          .reverse()
          .filter(({ holdVolume }) => holdVolume < 0),
      }
    },

    'GET /api/v1/broker/history': (call) =>
      page<BrokerHoldingDay>(call, (security, day) => {
        // A broker code that is not found counts as holding nothing, so the rows then show zeros
        // instead of failing.
        const heldOn = (when: Day) =>
          brokerHoldings(security, when).find(({ code }) => code === call.params.brokerCode)?.shares ?? 0
        const [now, before] = [heldOn(day), heldOn(day - 1)]
        return {
          holdVolume: now,
          holdRatio: percentOf(now, security.issuedShares),
          changeVolume: now - before,
          changeRatio: percentOf(now - before, security.issuedShares),
        }
      }),

    'GET /api/v1/sellingratio': (call) =>
      page<ShortSellingDay>(call, (security, day, volume) => {
        // Short sales are rounded to whole lots: 10,000 shares at a part of 0.1234 are 1,234,
        // which with a lot of 500 becomes 1,000.
        const shortShares = Math.round((volume * shortPart(security, day)) / security.lot) * security.lot
        return { shortShares, shortSharesPct: percentOf(shortShares, volume), volume }
      }),

    'GET /api/v1/hshkconnratio/list': (call) =>
      page<ConnectHoldingDay>(call, (security, day) => {
        const held = connectHolding(security, day)
        // Without a connect holding the day gets no row. The subtraction below still expects a
        // holding for the day before.
        if (held === undefined) return undefined
        return {
          scmHoldings: held,
          holdRatio: percentOf(held, security.issuedShares),
          netPurchaseAmount: held - connectHolding(security, day - 1)!,
        }
      }),

    'GET /api/v1/hshkconnratio/change'(call): { priceBase: number; list: Sent<ConnectChange>[] } {
      const { security, time, today } = open(call)
      // The changes are counted back from yesterday, the last finished day, as in the first row of
      // the list of days.
      const held = connectHolding(security, today - 1)
      // The longest period needs 60 closes, and one more bar is read because the newest is left
      // out below.
      const bars = readBars(security, time, {
        type: KLineType.KT_DAY,
        direction: KLineDirection.KD_NONE,
        count: 61,
      })
      return {
        priceBase: security.priceBase,
        list:
          held === undefined
            ? []
            : [1, 5, 20, 60].map((days) => {
                const changeVolume = held - connectHolding(security, today - 1 - days)!
                // For 5 days this takes the five bars before the newest one. Their average close
                // turns the change in shares into an amount of money.
                const closes = bars.slice(-days - 1, -1).map(({ close }) => close)
                // With no closes the divisor is 1, so the price is 0 and not NaN.
                const price = closes.reduce((all, close) => all + close, 0) / (closes.length || 1)
                return {
                  dateType: days,
                  changeVolume,
                  changeAmount: Math.round(changeVolume * price),
                  changeRatio: percentOf(changeVolume, security.issuedShares),
                }
              }),
      }
    },
  }
}
