import { mount, type VueWrapper } from '@vue/test-utils'
import { ElOption, ElSelect } from 'element-plus'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { $bus } from '../core/session/bus'
import { seededRandom } from '../core/seededRandom'
import type { CashTransfer, CurrencyExchange, ExchangeTerms } from '../net/trade/transferApi'
import { tradeApi } from '../net/trade/tradeApi'
import StockProfile from './StockProfile.vue'

const { askPassword } = vi.hoisted(() => ({ askPassword: vi.fn() }))
vi.mock('../auth', () => ({ $tradePassword: askPassword }))

const STEPS = 500
const seed = Number(process.env.SEED) || Date.now() % 1_000_000
const random = seededRandom(seed)
const below = (end: number) => Math.floor(random() * end)
const oneOf = <T>(list: readonly T[]): T => list[below(list.length)]!

const NO_CONNECTION = { code: 'ETIMEDOUT', msg: '' }
/** Answers come late and out of order, and some never do. */
const unsteady = <Answer>(answer: Answer) =>
  new Promise<Answer>((resolve, reject) =>
    setTimeout(() => (random() < 0.15 ? reject(NO_CONNECTION) : resolve(answer)), below(900)),
  )

const names = ['人民幣', '美元', '港幣']
/** In Hong Kong dollars. */
const worth = [1.1, 7.8, 1]
/** Of each currency in cash and on margin. They lie far apart, so that one never passes for another. */
const accounts: Record<string, number[]> = { C1: [700, 9_000, 110_000], M1: [1_300, 17_000, 230_000] }

function termsOf(source: string, target: string): ExchangeTerms {
  const [from, to] = [Number(source), Number(target)]
  return {
    ...{
      sourceCurrency: source,
      targetCurrency: target,
      sourceAmount: worth[to]!,
      targetAmount: worth[from]!,
    },
    ...{
      withdrawBalance: accounts.C1![from]!,
      minApplyAmount: 1,
      canApplyAmount: 1e6,
      approveAmount: 50_000,
    },
    ...{ accountStatus: 0, userStatus: 0, canApplyExchangeFlag: true, canApplyExchangeDateFlag: true },
    ...{ canTradeInHK: true, canTradeInUS: true },
  }
}

/** What the user has agreed to and has not been sent yet. */
let agreed: string | undefined
let isPending = false
const received: string[] = []
const faults: unknown[] = []

/** The broker carries it out, refuses it, or nobody ever hears of it. */
function receive(move: string) {
  received.push(move)
  if (move !== agreed || isPending) faults.push({ move, agreed, isPending })
  agreed = undefined
  isPending = true
  return new Promise<void>((resolve, reject) =>
    setTimeout(() => {
      isPending = false
      oneOf([resolve, () => reject({ code: 409008, msg: 'No' }), () => reject(NO_CONNECTION)])()
    }, below(2500)),
  ) as Promise<never>
}

const exchangeText = ({ amount, sourceMoneyType, targetMoneyType }: CurrencyExchange) => {
  const [from, to] = [Number(sourceMoneyType), Number(targetMoneyType)]
  const gain = Math.floor(((Number(amount) * worth[from]!) / worth[to]!) * 100 + 1e-6) / 100
  return `${Number(amount).toFixed(2)}${names[from]} 兌 ${gain.toFixed(2)}${names[to]}`
}
const transferText = ({ amount, moneyType, outAccountNo, inAccountNo }: CashTransfer) =>
  [amount, names[moneyType], outAccountNo, inAccountNo].join(' ')

let page: VueWrapper
beforeEach(() => {
  vi.useFakeTimers()
  for (const method of ['log', 'warn'] as const) vi.spyOn(console, method).mockReturnValue()
  $bus.fucCfgData.function = { currency_exchange: true, order_transferfund: true }
  askPassword.mockImplementation(() => unsteady(undefined))
  vi.spyOn(tradeApi, 'getAppSystemInfo').mockRejectedValue({ msg: '' })
  vi.spyOn(tradeApi, 'initCurrencyExchangePage').mockImplementation((pair) =>
    unsteady(termsOf(pair.sourceCurrency, pair.targetCurrency)),
  )
  vi.spyOn(tradeApi, 'initCashTransferPage').mockImplementation(({ moneyType }) =>
    unsteady({
      list: Object.entries(accounts).map(([fundAccount, cash]) => ({
        ...{ fundAccount, accountType: fundAccount[0]!, withdrawBalance: cash[moneyType]! },
      })),
    }),
  )
  vi.spyOn(tradeApi, 'exchangeApply').mockImplementation((move) => receive(exchangeText(move)))
  vi.spyOn(tradeApi, 'cashTransferApply').mockImplementation((move) => receive(transferText(move)))
  page = mount(StockProfile, { attachTo: document.body, global: { stubs: { transition: false } } })
})
afterEach(() => {
  page.unmount()
  vi.useRealTimers()
})

/** Those that were closed fade away below. */
const top = (selector: string) => [...document.querySelectorAll<HTMLElement>(selector)].at(-1)
const form = () => top('.exchange')
const question = () => top('.el-message-box')
const chosenIn = (select: VueWrapper) => select.find('.el-select__placeholder').text()

/** The transfer on screen. An exchange is agreed to in a question of its own. */
function seeTransfer() {
  const [currency, ...sides] = page
    .findAllComponents(ElSelect)
    .map((select) => chosenIn(select as VueWrapper))
  if (sides.length < 2) return undefined
  const numbers = sides.map((label) => /\((.*)\)/.exec(label)?.[1])
  return [form()!.querySelector<HTMLInputElement>('input[maxlength]')!.value, currency, ...numbers].join(' ')
}

function submit() {
  const button = form()?.querySelector<HTMLButtonElement>('.el-button')
  if (!button || question()) return
  if (!button.disabled) agreed = seeTransfer()
  for (let press = below(3); press >= 0; press--) button.click()
}
function answer() {
  const button = oneOf([...(question()?.querySelectorAll<HTMLButtonElement>('.el-button') ?? [])])
  if (!button) return
  const isAgreement = button.matches('.el-button--primary') && question()!.matches('.exchang-confirm-dialog')
  if (isAgreement) agreed = question()!.querySelectorAll('b')[1]!.textContent
  button.click()
}
function type() {
  const input = form()?.querySelector<HTMLInputElement>('input[maxlength]')
  if (!input || question()) return
  input.value = String(oneOf([0, 5, 600.55, 8000, 60_000, 200_000]) + below(100))
  for (const event of ['input', 'change']) input.dispatchEvent(new Event(event, { bubbles: true }))
}
function choose() {
  const select = oneOf(page.findAllComponents(ElSelect))
  const options = select?.findAllComponents(ElOption).filter((option) => !option.props('disabled'))
  if (!options?.length || question()) return
  const value = oneOf(options).props('value')
  select!.vm.$emit('update:modelValue', value)
  select!.vm.$emit('change', value)
}

function close() {
  const button = top('.el-dialog__headerbtn')
  if (!button || question()) return
  agreed = undefined
  button.click()
}

const actions: (() => unknown)[] = [
  () =>
    form() || oneOf(page.findAll('li button').filter((one) => /兌換|調撥/.test(one.text()))).trigger('click'),
  ...[type, type, choose, choose, submit, submit, submit, answer, answer, answer],
  () => question() || form()?.querySelector<HTMLElement>('.sides > button')?.click(),
  () => random() < 0.1 && close(),
]

it(`moves money once, and as the user has agreed (SEED=${seed})`, async () => {
  for (let step = 0; step < STEPS && !faults.length; step++) {
    await oneOf(actions)()
    await vi.advanceTimersByTimeAsync(oneOf([0, 0, 16, 120, 400, 2000]))
  }
  expect(faults).toEqual([])
  expect(received.length).toBeGreaterThan(0)
})
