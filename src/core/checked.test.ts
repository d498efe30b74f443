import { expect, it } from 'vitest'
import { listOrNone, recordOrNone } from './checked'

interface Day {
  date: number
  close?: number
}
const check = recordOrNone<{ base: number; list: Day[] }>(['base'], { list: listOrNone(['close']) })

it.each([
  { answer: undefined, read: { list: [] } },
  { answer: {}, read: { list: [] } },
  { answer: { base: '3', list: [{ close: '1.5' }] }, read: { base: 3, list: [{ close: 1.5 }] } },
  {
    answer: { base: '--', list: ['', { id: 'a', close: {} }] },
    read: { base: undefined, list: [{ id: 'a', close: undefined }] },
  },
  { answer: { list: [{}, { date: 1 }] }, read: { list: [{ date: 1 }] } },
  { answer: [], read: undefined },
  { answer: 'busy', read: undefined },
  { answer: { list: {} }, read: undefined },
  { answer: { list: ['busy'] }, read: undefined },
])(
  'reads of an answer what is there, and takes nothing else for an empty one: $answer',
  ({ answer, read }) => {
    expect(check(answer)).toStrictEqual(read)
  },
)
