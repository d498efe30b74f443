import { flushPromises, mount } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import { defineComponent, effectScope, h, KeepAlive, ref } from 'vue'
import { $bus } from '../../core/session/bus'
import { useAnswer } from './useAnswer'

interface Question {
  about: string
  answer(reply: string): void
  fail(): void
}

function open(subject = ref<string | undefined>('A'), options = {}) {
  const questions: Question[] = []
  const scope = effectScope()
  const state = scope.run(() =>
    useAnswer(
      () => subject.value,
      (about: string) =>
        new Promise<string>((answer, fail) => questions.push({ about, answer, fail: () => fail({}) })),
      options,
    ),
  )!
  return { subject, questions, scope, ...state }
}

it('never shows the answer about something else', async () => {
  const { subject, questions, answer, isLoading } = open()
  questions[0]!.answer('of A')
  await flushPromises()
  expect(answer.value).toBe('of A')

  subject.value = 'B'
  expect([answer.value, isLoading.value]).toEqual([undefined, true])
  subject.value = 'A'
  questions[2]!.answer('of A again')
  questions[1]!.answer('of B')
  await flushPromises()
  expect(answer.value).toBe('of A again')

  subject.value = undefined
  expect([answer.value, isLoading.value, questions.length]).toEqual([undefined, false, 3])
})

it('leaves the answer before in view until the next one or its failure, where that is asked for', async () => {
  const { subject, questions, answer } = open(undefined, { staysUntilNext: true })
  questions[0]!.answer('of A')
  await flushPromises()
  subject.value = 'B'
  expect(answer.value).toBe('of A')
  questions[1]!.answer('of B')
  await flushPromises()
  expect(answer.value).toBe('of B')

  subject.value = 'C'
  questions[2]!.fail()
  await flushPromises()
  expect(answer.value).toBe(undefined)
})

it('keeps what it has when a repeated request fails, and asks again once the connection is back', async () => {
  const { questions, answer, failure, reload } = open()
  questions[0]!.answer('first')
  await flushPromises()
  void reload()
  questions[1]!.fail()
  await flushPromises()
  expect(answer.value).toBe('first')
  expect(failure.value).not.toBe('')

  $bus.socketClosed = true
  await flushPromises()
  $bus.socketClosed = false
  await flushPromises()
  questions[2]!.answer('second')
  await flushPromises()
  expect([answer.value, failure.value]).toEqual(['second', ''])
})

it('asks again soon after a failure, then more and more seldom, and leaves the screen in peace meanwhile', async () => {
  vi.useFakeTimers()
  const { questions, isLoading, failure, answer, follow } = open()
  questions[0]!.fail()
  await vi.advanceTimersByTimeAsync(0)
  // Changes meanwhile are no reason to come back later.
  for (let i = 0; i < 5; i++) {
    void follow()
    expect(isLoading.value).toBe(false)
    questions.at(-1)!.fail()
    await vi.advanceTimersByTimeAsync(0)
  }
  void follow()
  const askedWithin: number[] = []
  for (const ms of [1_000, 1_500, 60_000, 60_000, 60_000]) {
    questions.at(-1)!.fail()
    const before = questions.length
    await vi.advanceTimersByTimeAsync(ms)
    askedWithin.push(questions.length - before)
    expect([isLoading.value, failure.value]).toEqual([false, expect.stringMatching(/./)])
  }
  expect(askedWithin).toEqual([1, 1, 1, 1, 1])
  questions.at(-1)!.answer('at last')
  await vi.advanceTimersByTimeAsync(120_000)
  expect([answer.value, failure.value, questions.length]).toEqual(['at last', '', 12])
  vi.useRealTimers()
})

it('shows each answer that is newer than the last one, however fast questions follow each other', async () => {
  const { questions, answer, isLoading, reload } = open()
  void reload()
  void reload()
  questions[1]!.answer('second')
  await flushPromises()
  questions[0]!.answer('first')
  await flushPromises()
  expect([answer.value, isLoading.value]).toEqual(['second', true])
  questions[2]!.answer('third')
  await flushPromises()
  expect([answer.value, isLoading.value]).toEqual(['third', false])
})

it('asks at intervals until its screen goes', async () => {
  vi.useFakeTimers()
  const { questions, scope } = open(undefined, { every: 1000 })
  questions[0]!.answer('')
  await vi.advanceTimersByTimeAsync(1000)
  expect(questions).toHaveLength(2)
  scope.stop()
  questions[1]!.answer('late')
  await vi.advanceTimersByTimeAsync(5000)
  expect(questions).toHaveLength(2)
  vi.useRealTimers()
})

it('waits while nobody can see its screen, and then asks at once', async () => {
  vi.useFakeTimers()
  const visibility = vi.spyOn(document, 'visibilityState', 'get')
  let questions: Question[] = []
  const Screen = defineComponent(() => {
    questions = open(undefined, { every: 1000 }).questions
    return () => ''
  })
  const isOpen = ref(true)
  const host = mount(() => h(KeepAlive, () => (isOpen.value ? h(Screen) : undefined)))
  const show = (state: DocumentVisibilityState, isScreenOpen: boolean) => {
    visibility.mockReturnValue(state)
    document.dispatchEvent(new Event('visibilitychange'))
    isOpen.value = isScreenOpen
  }

  for (const hide of [() => show('hidden', true), () => show('visible', false)]) {
    const asked = questions.length
    questions.at(-1)!.answer('')
    await flushPromises()
    hide()
    await vi.advanceTimersByTimeAsync(5000)
    expect(questions).toHaveLength(asked)
    show('visible', true)
    await flushPromises()
    expect(questions).toHaveLength(asked + 1)
  }
  host.unmount()
  visibility.mockRestore()
  vi.useRealTimers()
})
