import { reactive } from 'vue'
import { $bus } from '../core/session/bus'
import { idOf, parseStockIdStr } from '../core/session/stockId'
import { useOptionalStore } from '../core/session/optional'
import { $t, type Text } from '../core/texts/texts'
import { failureText } from '../net/http/httpClient'
import { quoteApi } from '../net/calls/quoteApi'
import type { QuoteRow } from '../net/records/quoteRow'
import { SecurityTypeCodes as Type } from '../quote'

const NO_DATA: Text = [
  '该类证券暂无数据！',
  '該類證券暫無數據！',
  'No data available for this class of securities！',
]

/** The company-data dialog of this window. */
export const companyData = reactive({
  showDialog: false,
  /** Section on which the dialog opens. */
  defaultIndex: '1-1',
})

export function showCompanyData({ stockId, section = '1-1' }: { stockId: string; section?: string }) {
  useOptionalStore().UPDATE_OPTIONAL_F10_STOCKID(stockId)
  companyData.defaultIndex = section
  companyData.showDialog = true
}

/** Opens the data of the company behind the current stock, or closes them. */
export async function toggleCompanyData() {
  const store = useOptionalStore()
  const { stockId } = store
  if (companyData.showDialog || !stockId) {
    companyData.showDialog = false
    return
  }
  let row: QuoteRow | undefined
  let failure: string | undefined
  try {
    row = (await quoteApi.quoteDetail({ ids: [parseStockIdStr(stockId)], level: 4 })).list[0]
  } catch (error) {
    failure = failureText(error)
  }
  if (companyData.showDialog || store.stockId !== stockId) return // the user has gone on
  if (failure) return $bus.$emit('show-message', failure)

  const company = row?.symbol ? findCompany(row) : stockId
  if (company) showCompanyData({ stockId: company })
  else if (company === undefined) $bus.$emit('show-message', $t(NO_DATA))
}

/** Security for which no company data exist. */
const WITHOUT_DATA = 5
const INDEX = 6
const SECTOR = 9
/** Warrants, options and their relatives, whose company is that of the underlying. */
const DERIVATIVES: unknown[] = [
  Type.hkWarrant,
  Type.cbbc,
  Type.inlineWarrant,
  Type.coveredWarrant,
  Type.option,
]

/** Stock id of the company behind a quote. None: there are no data to show; empty: there is nothing to say. */
export function findCompany({ qtType, type1, type3, underlingSec, ...stock }: QuoteRow): string | undefined {
  if (qtType === WITHOUT_DATA) return undefined
  if (type1 === INDEX || type1 === SECTOR) return ''
  const { market, symbol } = (DERIVATIVES.includes(type3) && underlingSec) || stock
  return idOf({ market, symbol })
}
