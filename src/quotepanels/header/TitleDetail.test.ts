/*
 * Mounts the title of a US stock and checks what a click on a price does to the session kept on
 * the shared bus, and where the alert button is offered. The bus, the environment and the store
 * outlive a mounted header, so the tests set them before mounting and undo what they change.
 */
import { mount } from '@vue/test-utils'
import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, expect, it, vi } from 'vitest'
import { $bus } from '../../core/session/bus'
import { $env } from '../../core/environment/env'
import { scaled } from '../../core/price'
import { useSelfStockStore } from '../../core/session/selfStock'
import { UsSession } from '../../core/session/usSession'
import type { QuoteRow } from '../../net/records/quoteRow'
import TitleDetail from './TitleDetail.vue'

// Hands out a copy of the environment, so that a test can overwrite its flags without touching the
// original object.
vi.mock(import('../../core/environment/env'), async (original) => {
  const { $env } = await original()
  return { $env: { ...$env } }
})

/**
 * The digits of latestTime run from year to milliseconds, so 20261231170500000 shows as 12-31
 * 17:05.
 */
const aUsStock = (part: Partial<QuoteRow> = {}): QuoteRow => ({
  market: 'us',
  symbol: 'AAPL',
  priceBase: 3,
  type1: 1,
  level: 2,
  latestPrice: scaled(119_110),
  msInfo: { status: 32 },
  sQuote: { latestPrice: scaled(120_000), pctchng: 75, latestTime: 20261231170500000 },
  ...part,
})
const open = (data: QuoteRow) =>
  mount(TitleDetail, { props: { data, stockId: data.market + data.symbol }, attachTo: document.body })

beforeEach(() => {
  // Must come before useSelfStockStore, which takes its store from the active pinia.
  setActivePinia(createPinia())
  useSelfStockStore().selfData.version = 1
  Object.assign($bus, { usQuoteLevel: 2, usaNationQuoteLevel: 0, preAfterSession1: UsSession.INTRADAY })
})

it('turns the chart to the session whose price is clicked', async () => {
  const turned = vi.fn()
  $bus.$on('stockInfoHandler', turned)
  const header = open(aUsStock())
  expect(header.text()).toContain('盤後 12-31 17:05（美東）')
  await header.find('.extended .quote').trigger('click')
  expect($bus.preAfterSession1).toBe(UsSession.AFTER)
  // Finds the first price in the header, which is the one of regular hours.
  await header.find('.quote').trigger('click')
  expect($bus.preAfterSession1).toBe(UsSession.INTRADAY)
  expect(turned).toHaveBeenCalledTimes(2)

  // With showLevel 1001 the same click raises nothing, so the count stays at 2.
  await header.setProps({ data: aUsStock({ showLevel: 1001 }) })
  await header.find('.quote').trigger('click')
  expect(turned).toHaveBeenCalledTimes(2)
  $bus.$off('stockInfoHandler', turned)
})

it.each([
  [{ isBrelvant: false, isWeb: false }, 'us', true],
  [{ isBrelvant: true, isWeb: false }, 'us', false],
  [{ isBrelvant: false, isWeb: true }, 'us', false],
  [{ isBrelvant: false, isWeb: false }, 'usoption', false],
])('with %j on a stock of %s it offers alerts: %s', async (surroundings, market, isOffered) => {
  // beforeEach does not reset the environment, so each case puts the old values back itself.
  const before = { ...$env }
  Object.assign($env, surroundings)
  const header = open(aUsStock({ market }))
  expect(header.find('.icon-remind').exists()).toBe(isOffered)
  Object.assign($env, before)
})
