import { $settingsStore } from '../../core/settings/settings'
import type { IndicatorSettings } from '../indicators/indicators'
import { defaultParams, indicatorCodes, type IndicatorParams } from './params'

const PARAMS = 'indicatorSetting1'
const LINES = 'indicatorSetting2'

type Settings = Required<IndicatorSettings>

/** One half without the other counts for nothing. */
function readStored(): Settings | undefined {
  const calcParamsMapper = $settingsStore.get(PARAMS)
  const drawLinesMapper = $settingsStore.get(LINES)
  return calcParamsMapper && drawLinesMapper && { calcParamsMapper, drawLinesMapper }
}

/** The user's own settings, else the defaults. */
export function readParams(): IndicatorParams {
  const all = defaultParams()
  const stored = readStored()
  if (!stored) return all
  const { calcParamsMapper, drawLinesMapper } = stored
  for (const code of indicatorCodes) {
    const values = calcParamsMapper[code]
    const flags = drawLinesMapper[code]
    all[code].forEach((row, i) => {
      if (values && row.label) row.value = values[i]
      if (flags && row.line) row.isShown = !!flags[i]
    })
  }
  return all
}

/** Stores all indicators, unless a parameter is missing: then nothing is stored, and nothing comes back. */
export function saveParams(all: IndicatorParams): Settings | undefined {
  const settings: Settings = { calcParamsMapper: {}, drawLinesMapper: {} }
  for (const code of indicatorCodes) {
    const values = all[code].filter(({ label }) => label).map(({ value }) => value)
    if (!values.every((value) => typeof value === 'number')) return
    settings.calcParamsMapper[code] = values
    settings.drawLinesMapper[code] = all[code].filter(({ line }) => line).map(({ isShown }) => isShown)
  }
  $settingsStore.put(PARAMS, settings.calcParamsMapper)
  $settingsStore.put(LINES, settings.drawLinesMapper)
  return settings
}

/** What a new chart begins with. From then on it is stored. */
export const startSettings = (): Settings => readStored() ?? saveParams(defaultParams())!
