/*
 * Works out what an order costs beside its amount, from a schedule chosen by the venue of its
 * security. The figures are for the whole order so far, not for one deal: settle asks for the new
 * total and charges a deal only what was not charged before. totalFee has to catch an order
 * without trades, since the minimums alone would come to 19 in HK.
 */
import Decimal from 'decimal.js'
import type { Text } from '../../../src/core/texts/texts'
import type { Security } from '../../market/market'
import { cents, sum } from './money'
import { venueOf } from './venues'

interface Fee {
  name: Text
  /** Of the amount. */
  rate?: number
  /** For each share or contract. */
  each?: number
  /**
   * The least that is charged for the whole order, however small it is.
   */
  least?: number
  /**
   * Left out where both sides pay.
   */
  only?: 'B' | 'S'
}

const commission: Text = ['佣金', '佣金', 'Commission']
const platform: Text = ['平台使用费', '平台使用費', 'Platform fee']
const stampDuty: Text = ['印花税', '印花稅', 'Stamp duty']

/**
 * HGT and SGT share this one list, so a change here applies to both.
 */
const connect: Fee[] = [
  { name: commission, rate: 0.0003, least: 3 },
  { name: platform, least: 15 },
  { name: ['经手费', '經手費', 'Handling fee'], rate: 0.0000341 },
  { name: ['证管费', '證管費', 'Securities management fee'], rate: 0.00002 },
  { name: ['过户费', '過戶費', 'Transfer fee'], rate: 0.00002 },
  { name: stampDuty, rate: 0.0005, only: 'S' },
]

/** What an order costs beside its amount, in the currency of its market. */
const schedules: Record<string, Fee[]> = {
  HK: [
    { name: commission, rate: 0.0003, least: 3 },
    { name: platform, least: 15 },
    { name: stampDuty, rate: 0.001, least: 1 },
    { name: ['交易征费', '交易徵費', 'Transaction levy'], rate: 0.000027 },
    { name: ['交易费', '交易費', 'Trading fee'], rate: 0.0000565 },
    { name: ['结算费', '結算費', 'Settlement fee'], rate: 0.000042 },
  ],
  US: [
    { name: commission, each: 0.0049, least: 0.99 },
    { name: platform, each: 0.005, least: 1 },
    { name: ['证监会规费', '證監會規費', 'SEC fee'], rate: 0.0000278, least: 0.01, only: 'S' },
    { name: ['交易活动费', '交易活動費', 'Trading activity fee'], each: 0.000166, least: 0.01, only: 'S' },
  ],
  HGT: connect,
  SGT: connect,
  OP: [
    { name: commission, each: 0.65, least: 1.99 },
    { name: platform, each: 0.3 },
    { name: ['期权清算费', '期權清算費', 'Clearing fee'], each: 0.02 },
    { name: ['期权监管费', '期權監管費', 'Regulatory fee'], each: 0.02 },
  ],
}

export function feesOf(security: Security, side: 'B' | 'S', quantity: number, amount: Decimal) {
  return (schedules[venueOf(security).code] ?? [])
    .filter(({ only }) => !only || only === side)
    .map(({ name, rate = 0, each = 0, least = 0 }) => {
      // A missing rate or amount for each counts as 0. Two OP contracts give a commission of 1.30,
      // which the minimum lifts to 1.99; four give 2.60.
      const fee = amount.times(rate).plus(new Decimal(each).times(quantity))
      return { name, fee: cents(Decimal.max(fee, least)) }
    })
}

/** All fees of an order that has traded so much. Nothing traded costs nothing. */
export const totalFee = (security: Security, side: 'B' | 'S', quantity: number, amount: Decimal) =>
  sum(quantity ? feesOf(security, side, quantity, amount).map(({ fee }) => fee) : [])
