import { existsSync } from 'node:fs'
import { expect, it } from 'vitest'
import { brands } from './brands.js'
import { pictures } from './pictures.js'

it('has drawn every brand', () => {
  const files = Object.keys(brands).flatMap((brand) => pictures.map(([file]) => `${brand}/${file}`))
  expect(files.filter((file) => !existsSync(`src/assets/brands/${file}`))).toEqual([])
})
