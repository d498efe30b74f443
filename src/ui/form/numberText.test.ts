import { expect, it } from 'vitest'
import { keepNumber, type NumberKind } from './numberText'

it.each<[string, NumberKind, string]>([
  ['1a2..3.4', 'float', '12.34'],
  ['1a2..3.4', 'int', '1234'],
  ['-3.1.4', 'float', '3.14'],
  ['..5', 'float', '.5'],
  ['12.', 'float4', '12.'],
  ['0.123456', 'float3', '0.123'],
  ['0.123456', 'float4', '0.1234'],
])('%s as %s is %s', (text, kind, kept) => {
  expect(keepNumber(text, kind)).toBe(kept)
})
