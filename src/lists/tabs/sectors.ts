import { $env } from '../../core/environment/env'
import { selfStockDict } from '../../core/texts/quoteTexts'
import { newsBasicInfoApi } from '../../net/calls/newsBasicInfoApi'
import { quotesBasicApi } from '../../net/calls/quotesBasicApi'

/** What a picker offers. */
export interface Choice {
  /** Code of the ranked list. */
  value: string
  name: string
}

interface SectorGroup {
  /** The initial letter of its sectors. */
  letter: string
  sectors: Choice[]
}

/** A market as the pages name it, where `hs` is the mainland. */
export type ListMarket = 'hk' | 'us' | 'sg' | 'hs'

const language = ({ 1: 'cn', 2: 'tc', 3: 'en' } as const)[$env.langType]

/** Puts the sectors into groups, by the service's own names for their fields. */
const groupSectors = <Field extends string>(
  { map = {} }: { map?: Record<string, Record<Field, string>[]> },
  codeField: Field,
  nameField: Field,
): SectorGroup[] =>
  Object.entries(map).map(([letter, sectors]) => ({
    letter,
    sectors: sectors
      .filter((sector) => sector[codeField])
      .map((sector) => ({
        value: sector[codeField].slice(2), // without its market
        name: sector[nameField],
      })),
  }))

export const sectorLists = {
  industry: {
    all: selfStockDict.industryAll,
    failure: selfStockDict.failedToGetIndustryList,
    async load(market: ListMarket) {
      const versions = { version_a: 0, version_hk: 0, version_us: 0, version_sg: 0 }
      const directory = await newsBasicInfoApi.industryCategoryStockNum(versions)
      const ofMarket = directory[language][market === 'hs' ? 'a' : market]
      return groupSectors(ofMarket, 'industry_code_kq', 'industry_name')
    },
  },
  concept: {
    all: selfStockDict.allConcept,
    failure: selfStockDict.failedToGetConceptList,
    async load() {
      const directory = await quotesBasicApi.conceptionStockNum({ version_a: 0 })
      return groupSectors(directory[language].a, 'conception_code_kq', 'conception_name')
    },
  },
}
