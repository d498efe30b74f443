import { expect, it, onTestFinished, vi } from 'vitest'
import { createPatience } from './patience'

it('waits for a call that is slow among quick ones', async () => {
  vi.useFakeTimers()
  onTestFinished(() => void vi.useRealTimers())
  const inTime = createPatience()
  const ask = (call: string, time: number) =>
    inTime(() => new Promise((answer) => setTimeout(answer, time)), true, call).then(
      () => 'answered',
      () => 'given up',
    )
  const outcomes: Promise<string>[] = []
  for (let round = 0; round < 2; round++) {
    outcomes.push(ask('slow', 4_000))
    await vi.advanceTimersByTimeAsync(5_000)
    for (let i = 0; i < 5; i++) void ask('quick', 10)
    await vi.advanceTimersByTimeAsync(10)
  }
  expect(await Promise.all(outcomes)).toEqual(['given up', 'answered'])
})

it('soon gives up what hangs, unless the service turns out to be slow; and no longer waits when it is quick again', async () => {
  vi.useFakeTimers()
  const inTime = createPatience()
  function ask() {
    const request = { outcome: 'awaited', signal: undefined as AbortSignal | undefined, answer: () => {} }
    const send = (signal: AbortSignal) =>
      new Promise<void>((answer) => Object.assign(request, { signal, answer }))
    inTime(send, true).then(
      () => (request.outcome = 'answered'),
      ({ code }) => (request.outcome = code),
    )
    return request
  }
  const lost = [ask(), ask()]
  await vi.advanceTimersByTimeAsync(3_000)
  expect(lost.map(({ outcome }) => outcome)).toEqual(['ETIMEDOUT', 'ETIMEDOUT'])
  expect(
    lost.map(({ signal }) => signal!.aborted),
    'one runs on',
  ).toEqual([false, true])

  const next = ask()
  await vi.advanceTimersByTimeAsync(2_000)
  lost[0]!.answer()
  await vi.advanceTimersByTimeAsync(3_000)
  next.answer()
  await vi.advanceTimersByTimeAsync(0)
  expect(next.outcome).toBe('answered')

  for (let i = 0; i < 3; i++) {
    ask().answer()
    await vi.advanceTimersByTimeAsync(0)
  }
  const last = ask()
  await vi.advanceTimersByTimeAsync(3_000)
  expect(last.outcome).toBe('ETIMEDOUT')
  vi.useRealTimers()
})
