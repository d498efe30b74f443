/*
 * Follows which session the trade panel asks for as the market moves on and as its dialog opens,
 * changes session and closes. The requests are recorded in order, and that order is the whole
 * check.
 */
import { flushPromises, mount } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import { $bus } from '../../core/session/bus'
import { UsSession } from '../../core/session/usSession'
import { quoteApi } from '../../net/calls/quoteApi'
import TickDialog from './TickDialog.vue'
import TradeDetail from './TradeDetail.vue'

vi.mock('../../net/quotes/useTopics', () => ({ useTopics: vi.fn() }))

it('shows the trades of the session that runs, whatever the dialog or a chart elsewhere has shown', async () => {
  // The session chosen on the bus is AFTER, which must not appear among the requests.
  Object.assign($bus, { usQuoteLevel: 2, isUsSessionChosen: true, preAfterSession1: UsSession.AFTER })
  // Never settles, so the statistics stay pending and cannot disturb the test.
  vi.spyOn(quoteApi, 'statistic').mockReturnValue(new Promise(() => {}))
  const ask = vi.spyOn(quoteApi, 'tickV31').mockResolvedValue({ priceBase: 3, list: [] })
  const quoteIn = (status: number) => ({
    _fetch_type: 'http' as const,
    market: 'us',
    msInfo: { status },
    sQuote: {},
  })
  const panel = mount(TradeDetail, {
    props: { stockId: 'usA', quote: quoteIn(31) },
    global: { stubs: { TickDialog: true } },
  })
  // Status 31 led to PRE; status 3 must bring a second request, for INTRADAY.
  await panel.setProps({ quote: quoteIn(3) })

  await panel.find('.more').trigger('click')
  const dialog = panel.findComponent(TickDialog)
  // The dialog's choice brings the third request, and closing it returns the panel to the running
  // session with the fourth.
  dialog.vm.$emit('update:session', UsSession.PRE)
  dialog.vm.$emit('close')
  await flushPromises()
  const { PRE, INTRADAY } = UsSession
  expect(ask.mock.calls.map(([{ session }]) => session)).toEqual([PRE, INTRADAY, PRE, INTRADAY])
})
