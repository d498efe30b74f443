import { afterAll, beforeAll, expect, it } from 'vitest'
import { createPractice } from '../server'
import { createDevice, encrypted } from '../testClient'

let practice: Awaited<ReturnType<typeof createPractice>>
beforeAll(async () => void (practice = await createPractice({ port: 0 })))
afterAll(() => practice.close())

it('logs in by phone and password, and knows the user by the token', async () => {
  const device = createDevice(practice.port)
  expect(await device.get('/lumo-desk/api/user/get-current-user/v1')).toMatchObject({ code: 300101 })

  const login = { areaCode: '852', phoneNumber: encrypted('60000001'), userType: 0 }
  const path = '/lumo-desk/api/user/login-phone-pwd/v1'
  expect(await device.post(path, { ...login, password: encrypted('wrong') })).toMatchObject({ code: 300111 })
  await device.post(path, { ...login, password: encrypted('practice1') })
  const reply = await device.get('/lumo-desk/api/user/get-current-user/v1', { activateToken: true })
  expect(reply.data).toMatchObject({
    phoneNumber: '60000001',
    fundAccount: '80000101',
    quotationInfos: { hk: { productCode: 4 } },
  })
})
