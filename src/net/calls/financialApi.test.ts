import { expect, it, vi } from 'vitest'
import { financialApi } from './financialApi'
import { HttpClient } from '../http/httpClient'

it('takes no statement whose amounts have no unit', async () => {
  const send = vi.spyOn(HttpClient.prototype as unknown as { send(): Promise<unknown> }, 'send')
  const ask = (answer: unknown) => {
    send.mockResolvedValueOnce(answer)
    return financialApi.incomeStatementList({ stock: 'hk00700' })
  }
  const list = [{ fin: { revenues: 1 } }]
  for (const compinfo of [undefined, null, {}])
    await expect(ask({ compinfo, list })).rejects.toMatchObject({})
  const whole = { compinfo: { crncy_unit: 2 }, list }
  expect(await ask(whole)).toEqual(whole)
  expect(await ask({ list: [] })).toMatchObject({ list: [] }) // a company without statements has none
})
