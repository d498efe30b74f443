/*
 * Tests the alert screens by mounting their components and acting on them as a user would, through
 * fields, clicks and submits. The calls to the server are replaced by spies, whose answers are set
 * for each test. flushPromises lets those answers arrive before the page is examined. The last
 * test replaces the sending of the HTTP client instead, so that the reading of raw answers is
 * tested as well.
 */
import { flushPromises, mount } from '@vue/test-utils'
import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, expect, it, vi } from 'vitest'
import type { StockAlertRule } from '../net/records/alertRules'
import { alertsApi } from '../net/calls/alertsApi'
import { HttpClient } from '../net/http/httpClient'
import { quoteApi } from '../net/calls/quoteApi'
import * as messageBox from '../ui/dialogs/messageBox'
import AddOrEditItem from './AddOrEditItem.vue'
import MyRemind from './MyRemind.vue'
import NewRemind from './NewRemind.vue'
import RemindPriceDialog from './RemindPriceDialog.vue'

/**
 * Has neither ntfType nor formShowType by default: a test adds one of them to make it an alert
 * with a value or one on an event.
 */
const rule = (part: Partial<StockAlertRule>): StockAlertRule => ({
  ...{ id: '1', stockMarket: 'hk', stockCode: '00700', notifyType: 1, status: 2 },
  ...part,
})

// Spies, stores and forms attached to the page would otherwise carry over from one test to the
// next.
beforeEach(() => {
  vi.restoreAllMocks()
  setActivePinia(createPinia())
  document.body.innerHTML = ''
})

it('sends a rule once and in shares, and keeps what was typed when that fails', async () => {
  const update = vi.spyOn(alertsApi, 'updateStockntfrule').mockRejectedValueOnce({ msg: '' })
  // The form receives the value as typed, so 1.5 stands for 15,000 shares.
  const data = rule({ ntfType: 50, ntfValue: 1.5 })
  const form = mount(AddOrEditItem, {
    props: { market: 'hk', symbol: '00700', data, remindList: [data] },
    attachTo: document.body,
  })
  const field = form.find<HTMLInputElement>('input[aria-label]')
  await field.setValue('1.1')
  // Not awaited, so that the second submit comes while the first is still under way. One call in
  // total shows that the second was ignored.
  void form.trigger('submit')
  await form.trigger('submit')
  await flushPromises()
  expect(update).toHaveBeenCalledTimes(1)
  expect(form.emitted('updateSuccess')).toBeUndefined()
  expect(field.element.value).toBe('1.1')

  // The same form now succeeds, which also shows that the failure did not leave it locked.
  update.mockResolvedValue(undefined)
  await form.trigger('submit')
  await flushPromises()
  const { stockCode, stockMarket, id, notifyType, status } = data
  // The server is sent 1.1 times 10,000 shares.
  const sent = { stockCode, stockMarket, id, notifyType, status, ntfType: 50, ntfValue: 11_000 }
  expect(update).toHaveBeenLastCalledWith(sent)
  // The parent gets the value back in typed units, 1.1 and not 11,000, ready to be shown.
  expect(form.emitted('updateSuccess')).toEqual([[{ ...sent, ntfValue: 1.1 }]])
})

it('forgets what was typed for a stock when the page goes on to another', async () => {
  vi.spyOn(alertsApi, 'getRules').mockResolvedValue({})
  const dialog = mount(RemindPriceDialog, {
    props: { stockDetail: { market: 'hk', symbol: '00700' } },
  })
  await flushPromises()
  await dialog.findComponent(NewRemind).find('.add').trigger('click')
  // A function, because the form may be another element once the stock has changed.
  const field = () => dialog.findComponent(AddOrEditItem).find<HTMLInputElement>('input[aria-label]')
  await field().setValue('150')
  // Changes the property of the mounted dialog instead of mounting a new one: that is how text
  // typed for the old stock could survive.
  await dialog.setProps({ stockDetail: { market: 'hk', symbol: '00005' } })
  await flushPromises()
  expect(field().element.value).toBe('')
})

it('adds no second alert on the same event', async () => {
  const add = vi.spyOn(alertsApi, 'addStockformrule').mockResolvedValue(undefined)
  const remindList = [rule({ formShowType: 15 })]
  const form = mount(AddOrEditItem, { props: { market: 'hk', symbol: '00700', remindList } })
  const picker = form.findComponent({ name: 'ElCascader' })
  // The picker gives the codes of group and type. Type 15 is already in remindList, so submitting
  // must send nothing.
  picker.vm.$emit('change', [3, 15])
  await form.trigger('submit')
  expect(add).not.toHaveBeenCalled()
  // Type 18 is not in the list yet, so the same form may now add it.
  picker.vm.$emit('change', [3, 18])
  await form.trigger('submit')
  expect(add).toHaveBeenCalledWith(expect.objectContaining({ formShowType: 18, status: 1, notifyType: 1 }))
})

it('keeps the price that is being changed from the bell, which sends the whole alert', async () => {
  vi.spyOn(alertsApi, 'getRules').mockResolvedValue({ stockNtfs: [rule({ ntfType: 1, ntfValue: 500 })] })
  // Set when the spy is called; until the test calls it, the save stays pending.
  let answer!: () => void
  const update = vi
    .spyOn(alertsApi, 'updateStockntfrule')
    .mockImplementation(() => new Promise((resolve) => (answer = () => resolve(undefined))))
  const view = mount(NewRemind, { props: { stockDetail: { market: 'hk', symbol: '00700' } } })
  await flushPromises()
  const edit = () => view.find('.icon-bianji').trigger('click')
  const ring = () => view.find('.icon-remind, .icon-remind-off').trigger('click')
  await edit()
  await view.find('input[aria-label]').setValue('600')
  await view.find('form').trigger('submit')
  // Pressed while the new price is still being saved. It must send nothing, since it would carry
  // the old 500 and undo the change to 600.
  await ring()
  answer()
  await flushPromises()
  // This second call stays pending, as its answer is never given. The edit button pressed next
  // must therefore open no form.
  await ring()
  await edit()
  expect(view.find('form').exists()).toBe(false)
  // Two calls for three actions: the early bell is missing, and the later one changes the status
  // from 2 to 1 while keeping 600.
  expect(update.mock.calls).toMatchObject([[{ ntfValue: 600, status: 2 }], [{ ntfValue: 600, status: 1 }]])
})

// The second request for the list never settles, which holds the view in the moment between adding
// the first alert and seeing it listed.
it('shows no form after the first alert that would go when the list comes', async () => {
  vi.spyOn(alertsApi, 'getRules')
    .mockResolvedValueOnce({})
    .mockReturnValue(new Promise(() => {}))
  vi.spyOn(alertsApi, 'addStockntfrule').mockResolvedValue(undefined)
  const view = mount(NewRemind, { props: { stockDetail: { market: 'hk', symbol: '00700' } } })
  await flushPromises()
  await view.find('input[aria-label]').setValue('600')
  await view.find('form').trigger('submit')
  await flushPromises()
  expect(view.find('form').exists()).toBe(false)
})

it('names each stock by its market, and forgets one with its last alert', async () => {
  // Both stocks have the code 000001, so the market alone tells them apart. The index becomes the
  // id of each rule: 0 for sh, 1 for sz.
  const stocks = ['sh', 'sz'].map((stockMarket, i) => ({
    stockMarket,
    stockCode: '000001',
    stockForms: [rule({ id: String(i), formShowType: 15 })],
  }))
  // Three answers in turn: a failure, then both stocks, then what is left after the deletion.
  const ask = vi
    .spyOn(alertsApi, 'getMarketRules')
    .mockRejectedValueOnce({ msg: '' })
    .mockResolvedValueOnce({ num: 2, hkNum: 0, usNum: 0, hsNum: 2, stocklist: stocks })
    .mockResolvedValue({ num: 1, hkNum: 0, usNum: 0, hsNum: 1, stocklist: [stocks[1]!] })
  vi.spyOn(alertsApi, 'getPushSettings').mockResolvedValue({})
  const remove = vi.spyOn(alertsApi, 'deleteRules').mockResolvedValue(undefined)
  vi.spyOn(messageBox, '$confirm').mockResolvedValue('confirm' as never)
  // Listed in the opposite order to the stocks, so names matched by position would be wrong.
  vi.spyOn(quoteApi, 'quoteDetail').mockResolvedValue({
    list: [
      { market: 'sz', symbol: '000001', name: 'Bank' },
      { market: 'sh', symbol: '000001', name: 'Index' },
    ],
  })
  const view = mount(MyRemind, { attachTo: document.body })
  await flushPromises()
  // Nobody said that there are none.
  expect(view.find('.kq-no-data').exists()).toBe(false)
  // No count after the word while the number is unknown.
  expect(view.find('[role=tab]').text()).toBe('全部')
  await view.find('.failed-load').trigger('click')
  await flushPromises()
  const titles = () => view.findAll('h3').map((title) => title.text())
  expect(titles()).toEqual(['000001.sh Index', '000001.sz Bank'])

  await view.find('.remind-item .icon-shanchu').trigger('click')
  await flushPromises()
  // The alert is on an event, so its id goes under delStockForms.
  expect(remove).toHaveBeenCalledWith({ stockMarket: 'sh', stockCode: '000001', delStockForms: ['0'] })
  expect(titles()).toEqual(['000001.sz Bank'])
  expect(ask).toHaveBeenCalledTimes(3)
  expect(view.find('[role=tab]').text()).toBe('全部(1)')
})

it('tells alerts apart by kind and number, also those that only another client knows', async () => {
  // The first alert with a value and the one on an event share the id 1. Type 99 is not in
  // alertGroups, yet its row must be shown and can be deleted.
  vi.spyOn(alertsApi, 'getRules').mockResolvedValue({
    stockNtfs: [rule({ ntfType: 1, ntfValue: 500 }), rule({ id: '2', ntfType: 99, ntfValue: 7 })],
    stockForms: [rule({ formShowType: 15 })],
  })
  const remove = vi.spyOn(alertsApi, 'deleteRules').mockResolvedValue(undefined)
  vi.spyOn(messageBox, '$confirm').mockResolvedValue('confirm' as never)
  const view = mount(NewRemind, { props: { stockDetail: { market: 'hk', symbol: '00700' } } })
  await flushPromises()
  const rows = () => view.findAll('.remind-item').map((row) => row.text())
  expect(rows()).toEqual([expect.stringContaining('500'), expect.anything(), expect.stringContaining('公告')])

  expect(view.findAll('.icon-bianji')).toHaveLength(2)
  // Each pass deletes the row that is first by then. After ids 1 and 2 with values are gone, the
  // event with id 1 must still be there.
  for (const ids of [{ delStockNtfs: ['1'] }, { delStockNtfs: ['2'] }]) {
    await view.find('.icon-shanchu').trigger('click')
    await flushPromises()
    expect(remove).toHaveBeenLastCalledWith({ stockMarket: 'hk', stockCode: '00700', ...ids })
  }
  expect(rows()).toEqual([expect.stringContaining('公告')])
})

// No answer and an empty object both count as no alerts, while an array is a failed load. Numbers
// sent as strings are read too: 20000 under type 50 is shown as 2.000 ten thousand shares.
it.each([
  { answer: undefined, shown: '(0)' },
  { answer: {}, shown: '(0)' },
  { answer: { stockNtfs: [{ ...rule({}), ntfType: '50', ntfValue: '20000' }] }, shown: '2.000萬股' },
  { answer: [], shown: '加載失敗' },
])('reads of the alerts on a stock what is there: $answer', async ({ answer, shown }) => {
  // The cast lets the spy name send with a simple type of its own.
  const client = HttpClient.prototype as unknown as { send(): Promise<unknown> }
  vi.spyOn(client, 'send').mockResolvedValue(answer)
  const view = mount(NewRemind, { props: { stockDetail: { market: 'hk', symbol: '00700' } } })
  await flushPromises()
  expect(view.text()).toContain(shown)
})
