/*
 * Pins `decrypt` to fixed ciphertexts, one for each environment, so that the key and padding
 * handling are tested against something other than this project's own `encrypted`.
 */
import { expect, it } from 'vitest'
import { encrypted } from '../testClient'
import { decrypt } from './loginKeys'

// "密码 practice1", encrypted by another program.
const test =
  'KBn6qALMA74pu_8znnjM_M7SjNsMa5OB6QqPVtCNJlEq22klLXvdVoOlhpJ14FdJ2p8Xaj8YMHSAfMWpua6zPynLP7mYcjAsVKCxFCqbB3ZvlSp1ZEIoUaGwt8XmKQsymjPBwqtgWt1kbUS5h3QEgplAbx6sIM4vuiTKRFzkPrY'
const production =
  'OxiCMxcAYCLq8W_3d7YVQECpD56rXO-ZKMpDEiJPcArxQ3ncOd0QIQ_OpzS2WHYifTnASJJYrOJXfaynXPnZlqRuLleN89NzDTkaYzYN8qSt6j_5eo9UbEusOxbq_vJ6R7MA9R_Xw49O7M12p7D1h3lCwAKx9d51MuZRVf48yV-mLoLI-f86-wT8p1Qd9zuI6xSWuJ-xYR7C7XJZPt_S-f-W9LIsZvvEQjkWD5YbhZEzKZiESF3DWexjOk9-eDwMqzXr0xilhXOeDfdcXehYSmf4ppSEfZfJyBQbIP4yMwGJIWybiH7FASu0ahFbJbogxpCuNLPRWsEYcsdWLEsRmQ'

it('reads what was encrypted under the public key of the same environment, and nothing else', () => {
  expect(decrypt(test, 'test')).toBe('密码 practice1')
  expect(decrypt(production, 'production')).toBe('密码 practice1')
  // An empty text is legal: the zero byte that closes the padding is then the last of the block.
  expect(decrypt(encrypted('', 'test'), 'test')).toBe('')
  // A foreign key, a shortened block, plain text and a missing value must all end in the one code.
  for (const text of [production, test.slice(4), 'practice1', undefined])
    expect(() => decrypt(text, 'test')).toThrow(expect.objectContaining({ code: 300110 }))
})
