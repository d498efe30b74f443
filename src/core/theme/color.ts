import { shallowReactive } from 'vue'
import { $env, type EnvironmentRecord } from '../environment/env'
import { lineColors } from './indicatorColors'

/** What of the environment decides the colours. */
type Looks = Pick<EnvironmentRecord, 'skinType' | 'isQuelvar'>

const skins = {
  beige: {
    background: '#fffefa',
    foreground: '#fffbf4',
    foregroundLight: '#fff7dc',
    fontWhite1: '#262626',
    fontWhite2: '#595959',
    fontWhite3: '#8c8c8c',
    fontWhite4: '#bfbfbf',
    borderWhite: '#d0d0d0',
  },
  black: {
    background: '#121212',
    foreground: '#1a1a1a',
    foregroundLight: '#2a2a2a',
    fontWhite1: '#ebebeb',
    fontWhite2: '#979797',
    fontWhite3: '#6d6d6d',
    fontWhite4: '#434343',
    borderWhite: '#242424',
  },
  white: {
    background: '#fff',
    foreground: '#fbfcfe',
    foregroundLight: '#f7f7f7',
    fontWhite1: '#2e2e2e',
    fontWhite2: '#6d6d6d',
    fontWhite3: '#979797',
    fontWhite4: '#ebebeb',
    borderWhite: '#f7f7f7',
  },
}

const quelvarForeground = { beige: skins.beige.foreground, black: '#191a20', white: '#fff' }

/** Colours of rising and falling prices: convention 0 red for rise, 1 green for rise. */
export function priceColors(convention: number, { skinType, isQuelvar }: Looks = $env) {
  const [red, green] = !isQuelvar
    ? ['#ea3d3d', '#00ba60']
    : skinType === 'black'
      ? ['#f05258', '#24ce96']
      : ['#f43c15', '#16bb1f']
  return convention === 1 ? { riseColor: green, fallColor: red } : { riseColor: red, fallColor: green }
}

export function makeColors(looks: Looks, convention: number) {
  const skin = skins[looks.skinType] ? looks.skinType : 'beige'
  const opposite = skin === 'black' ? skins.white : skins.black
  return {
    blueBtn: '#0d50d8',
    blueLink: '#2f79ff',
    yellow: '#ffbf32',
    red: '#ea3d3d',
    green: '#00ba60',
    blue: '#0bc0f1',
    blueOpacity: (opacity: number) => `rgba(11, 192, 241, ${opacity})`,
    /** Price line of intraday charts. */
    timeChartPrice: '#2f97f0',
    timeChartAverage: lineColors[0],
    ...skins[skin],
    ...(looks.isQuelvar && { foreground: quelvarForeground[skin] }),
    // For text on the opposite background.
    fontBlack1: opposite.fontWhite1,
    fontBlack2: opposite.fontWhite2,
    fontBlack3: opposite.fontWhite3,
    fontBlack4: opposite.fontWhite4,
    borderBlack: opposite.borderWhite,
    ...priceColors(convention, looks),
  }
}

/** Colours of the current skin, for code that draws. `setStockColor` keeps the price colours up to date. */
export const $color = shallowReactive(makeColors($env, $env.colorType))
