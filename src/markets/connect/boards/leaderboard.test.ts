/*
 * Mounts the leaderboard against a fake `capflowRank` whose answers the tests give by hand. Each
 * request lands in `asked` and stays pending until its `answer` is called, so a test can check
 * what was asked and let answers arrive in whatever order it likes. Trading days are handed in as
 * refs, which lets a test add a new day while the board is open.
 */
import { mount } from '@vue/test-utils'
import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, expect, it, vi } from 'vitest'
import { ref, shallowRef } from 'vue'
import { connectApi, type ConnectFlowRecord, type ConnectRankRequest } from '../../../net/calls/connectApi'
import Leaderboard from './Leaderboard.vue'

vi.mock('vue-router', () => ({ useRouter: vi.fn(), useRoute: vi.fn() }))

/** Requests that wait for their answers. */
const asked: { query: ConnectRankRequest; answer: (count: number, name: string) => Promise<void> }[] = []
/**
 * A timer runs after the promise callbacks already queued, so by then the answer has been taken in
 * and the view drawn again.
 */
const settle = () => new Promise<void>((resolve) => setTimeout(resolve))

beforeEach(() => {
  setActivePinia(createPinia())
  // Emptied in place, because the fake request pushes to this same array.
  asked.length = 0
  vi.spyOn(connectApi, 'capflowRank').mockImplementation(
    (query) =>
      new Promise((resolve) => {
        async function answer(count: number, name: string) {
          const records = Array.from({ length: count }, (_, i): ConnectFlowRecord => {
            // Codes go on from the offset, so the page at offset 40 starts with "40" and no code
            // repeats across pages.
            const code = String(query.offset + i)
            return { market: query.market, code, name, volume: 12_345, amount: -12_345, ratio: '+150' }
          })
          resolve({ records })
          await settle()
        }
        asked.push({ query: query!, answer })
      }),
  )
})

/**
 * Newest first, from 2024-05-10 down to 2024-05-6, with no leading zero in the day.
 */
const days = Array.from({ length: 5 }, (_, i) => `2024-05-${10 - i}`)
const load = async () => {}
const known = {
  answer: shallowRef(days),
  failure: ref(''),
  isLoading: ref(false),
  reload: load,
  follow: load,
}
/**
 * Only Shanghai's days can be replaced; the other markets keep the shared ones.
 */
const open = (sh = known) =>
  mount(Leaderboard, { props: { kind: 'flow', tradeDays: { sh, sz: known, hk: known } } })

it('shows the newest day, page by page, and sorts by what the user clicks', async () => {
  const board = open()
  expect(asked[0]!.query).toMatchObject({ day: 0, offset: 0, count: 40, sortKey: 'amount', sortType: 'desc' })
  await asked[0]!.answer(40, 'first')
  // 12345 and -12345 hundredths, then the ratio "+150", side by side as the three cells of a row.
  expect(board.text()).toMatch(/\+123\.45-123\.451\.50%/)

  board.findComponent({ name: 'DataTable' }).vm.$emit('reach-bottom')
  // The first page asks for day 0, the newest. Later pages name the day, here 2024-05-10, so that
  // they continue the same list.
  expect(asked.at(-1)!.query).toMatchObject({ day: 20240510e9, offset: 40 })
  await board.get('.kq-sort-tab').trigger('click')
  // Another sort column starts over at offset 0, descending; a second click on it turns the order
  // round.
  expect(asked.at(-1)!.query).toMatchObject({ day: 0, offset: 0, sortKey: 'volume', sortType: 'desc' })
  await board.get('.kq-sort-tab').trigger('click')
  expect(asked.at(-1)!.query).toMatchObject({ sortKey: 'volume', sortType: 'asc' })
})

it('never shows what comes late for another market', async () => {
  const board = open()
  const tabs = board.findAll('[role=tab]')
  await tabs[2]!.trigger('click')
  await tabs[1]!.trigger('click')
  expect(asked.map(({ query }) => query.market)).toEqual(['sh', 'hk', 'sz'])
  // The last request is answered first, and the two older ones after it must change nothing.
  await asked[2]!.answer(40, 'Shenzhen')
  await asked[1]!.answer(40, 'Hong Kong')
  await asked[0]!.answer(40, 'Shanghai')
  expect(board.text()).toContain('Shenzhen')
  expect(board.text()).not.toMatch(/Hong Kong|Shanghai/)
})

it('begins anew with the next trading day, unless the user has chosen one', async () => {
  // A ref of its own, since the one in `known` is shared and would carry the added days into other
  // tests.
  const answer = shallowRef(days)
  const board = open({ ...known, answer })
  await asked[0]!.answer(40, 'yesterday')
  answer.value = ['2024-05-13', ...days]
  await settle()
  expect(asked.at(-1)!.query).toMatchObject({ day: 0, offset: 0 })
  expect(board.text()).not.toContain('yesterday')

  board.findComponent({ name: 'ElSelect' }).vm.$emit('update:modelValue', days[0])
  // Counted after the choice has sent its own request, so the equal length below proves that the
  // new day sent none.
  const count = asked.length
  answer.value = ['2024-05-14', ...answer.value]
  await settle()
  expect(asked.at(-1)!.query).toMatchObject({ day: 20240510e9, offset: 0 })
  expect(asked).toHaveLength(count)
})

it("begins with the newest of Hong Kong's days that is settled", async () => {
  const board = open()
  await board.findAll('[role=tab]')[2]!.trigger('click')
  // The flow board has two open days, so the 10th and the 9th are passed over.
  expect(board.get('time').text()).toContain('2024-05-8')
})
