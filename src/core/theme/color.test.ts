/*
 * Tests the colours that `makeColors` puts together. One table fixes price and panel colours for
 * given looks; the other compares each skin with the style sheet, so that a colour changed in one
 * place alone fails.
 */
import { readFileSync } from 'node:fs'
import { expect, it } from 'vitest'
import { makeColors } from './color'

it.each([
  { skinType: 'white', isQuelvar: true, convention: 1, rise: '#16bb1f', fall: '#f43c15', panel: '#fff' },
  { skinType: 'black', isQuelvar: true, convention: 0, rise: '#f05258', fall: '#24ce96', panel: '#191a20' },
  { skinType: 'black', isQuelvar: false, convention: 0, rise: '#ea3d3d', fall: '#00ba60', panel: '#1a1a1a' },
] as const)('colours prices and panels: %o', ({ skinType, isQuelvar, convention, rise, fall, panel }) => {
  expect(makeColors({ skinType, isQuelvar }, convention)).toMatchObject({
    riseColor: rise,
    fallColor: fall,
    foreground: panel,
  })
})

/** What is drawn and what is styled stand side by side on a screen. */
it.each(['white', 'black', 'beige'] as const)('has the colours of the style sheet: %s', (skinType) => {
  const sheet = readFileSync('src/core/theme/skins.css', 'utf8')
  // The text after the skin's opening brace runs to the end of the sheet; `exec` takes the first
  // match in it.
  const [, rules] = sheet.split(`.kq-skin-${skinType} {`)
  const styled = (name: string) => new RegExp(`--kq-${name}: (.*);`).exec(rules!)?.[1]

  // `isQuelvar` must be false here: true would replace `foreground` by a colour of its own.
  expect(makeColors({ skinType, isQuelvar: false }, 0)).toMatchObject({
    background: styled('backgound'),
    foreground: styled('foreground'),
    foregroundLight: styled('foreground-light'),
    fontWhite1: styled('font-1'),
    fontWhite2: styled('font-2'),
    fontWhite3: styled('font-3'),
    fontWhite4: styled('font-4'),
    borderWhite: styled('border'),
  })
})
