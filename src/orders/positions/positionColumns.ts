import type { Decimal } from 'decimal.js'
import { h } from 'vue'
import { $bus } from '../../core/session/bus'
import { $env } from '../../core/environment/env'
import {
  formatPercent,
  formatPriceByType,
  formatStockPrice,
  riseFallClass,
} from '../../core/texts/formatters'
import { formatNumberComma, isEmpty, type NumberLike } from '../../core/numbers'
import { newestPrice } from '../../trade'
import { orderColumns } from '../../ui/table/columnOrder'
import type { TableBaseColumn } from '../../ui/table/tableBaseColumn'
import { codeCell, codeWidth, longWidth, nameCell, nameWidth } from '../columns/cells'
import { tradeTexts as t } from '../texts'
import type { LivePosition } from './useLivePositions'
import { amountOf, type Worth } from './worth'

type Column = TableBaseColumn<LivePosition>

/** What is nought to two decimals has neither sign nor colour. */
const cents = (amount: Decimal) => Number(amount.toFixed(2))
const moneyText = (amount: Decimal, hasSign = false) =>
  formatNumberComma(cents(amount), { decimal: 2, hasSign, def: '--' })
const percentText = (share: Decimal, hasSign = false) =>
  formatPercent(cents(share.times(100)), { divisor: 1, hasSign })

/** Whole, unless there are parts of a share. */
function quantityText(quantity: NumberLike | Decimal): string {
  if (isEmpty(quantity)) return ''
  const amount = amountOf(quantity)
  return formatNumberComma(amount.toFixed(), { decimal: amount.decimalPlaces(), def: '--' })
}

function priceOf({ quote, latestPrice, market }: LivePosition): string {
  const price = quote && newestPrice(quote)
  if (price) return formatPriceByType(price.toNumber(), 1, market)
  return Number(latestPrice) ? String(latestPrice) : '--'
}

const quantity = (key: keyof LivePosition, label: string): Column => ({
  key,
  label,
  width: $env.isLangEn ? 140 : 100,
  hasSort: true,
  format: (position) => quantityText(position[key] as NumberLike),
})

const sorted = (column: Column, valueOf: (position: LivePosition) => Decimal): Column => ({
  ...column,
  hasSort: true,
  sortValue: (position) => valueOf(position).toNumber(),
})

/** What has been earned, in the colour of a rise or a fall. */
const earned = (
  key: string,
  label: string,
  name: keyof Worth,
  text: (amount: Decimal) => string,
  width = 110,
): Column =>
  sorted(
    {
      key,
      label,
      width,
      format: ({ worth }) => text(worth[name]),
      tdClassName: ({ worth }) =>
        riseFallClass(cents(name.endsWith('Rate') ? worth[name].times(100) : worth[name])),
    },
    ({ worth }) => worth[name],
  )

const TRADED = ['us', 'hk', 'sz', 'sh', 'usoption']
const tradeButton = { key: 'sell', btnName: t.trade, className: 'blueClass' }

/** What a position is of all: both as fractions, NaN where nobody can tell. */
export interface Shares {
  ofAssets(position: LivePosition): Decimal
  ofPositions(position: LivePosition): Decimal
}

/** The first two stay in view. */
export function positionColumns(shares: Shares): Column[] {
  const columns: (Column | false)[] = [
    !$env.isQuelvar && {
      key: 'operateBtnList',
      label: t.operate,
      width: 66,
      operateBtnList: ({ market }) => (TRADED.includes(market) ? [tradeButton] : []),
    },
    {
      key: 'stockName',
      label: t.stockName,
      width: nameWidth,
      format(position) {
        const { quote, symbolName, currentAmount } = position
        const name = nameCell({ ...position, symbolName: quote?.name || symbolName || '--' })
        return Number(currentAmount) < 0
          ? [...name, h('span', { class: 'mark short' }, t.shortPosition)]
          : name
      },
    },
    {
      key: 'stockCode',
      label: t.symbol,
      width: codeWidth,
      className: 'cell-center', // codes are no figures
      hasSort: true,
      format: ({ symbol, greyFlag, quote }) =>
        codeCell({ symbol, quote, tradePeriod: Number(greyFlag) ? 'G' : undefined }),
    },
    $env.isQuelvar && { key: 'averageCostPrice', label: t.averageCost, width: longWidth, hasSort: true },
    { key: 'costPrice', label: $env.isQuelvar ? t.cost : t.dilutedCost, hasSort: true },
    {
      key: 'latestPrice',
      label: t.latestPrice,
      width: $env.isLangEn ? 130 : 110,
      hasSort: true,
      format: priceOf,
      sortValue: priceOf,
    },
    quantity('currentAmount', t.quantity),
    sorted(
      { key: 'marketValue', label: t.latestValue, format: ({ worth }) => moneyText(worth.value) },
      ({ worth }) => worth.value,
    ),
    // This one alone has no commas between its thousands.
    earned('todayHoldingBalance', t.todayProfit, 'today', (amount) =>
      formatStockPrice(cents(amount), { decimal: 2, hasSign: true }),
    ),
    earned('todayHoldingBalancePercent', t.todayProfitRate, 'todayRate', (rate) => percentText(rate, true)),
    earned('holdingBalance', t.holdingProfit, 'profit', (amount) => moneyText(amount, true)),
    earned('holdingBalancePercent', t.holdingProfitRate, 'profitRate', (rate) => percentText(rate, true)),
    sorted(
      {
        key: 'assetRate',
        label: t.shareOfAssets,
        format: (position) => percentText(shares.ofAssets(position)),
      },
      shares.ofAssets,
    ),
    sorted(
      {
        key: 'marketValueRate',
        label: t.shareOfPositions,
        format: (position) => percentText(shares.ofPositions(position)),
      },
      shares.ofPositions,
    ),
    quantity('enableAmount', t.sellable),
    sorted(
      { key: 'canUseAmount', label: t.available, format: (position) => quantityText(available(position)) },
      available,
    ),
    quantity('todayBuyAmount', t.boughtToday),
    quantity('frozenAmount', t.frozen),
    { key: 'currency', label: t.currency, width: 80, hasSort: true },
    Number($bus.appType) !== 68 &&
      sorted(
        {
          key: 'loanPercent',
          label: t.mortgageable,
          width: longWidth,
          format: ({ worth }) => moneyText(worth.mortgage),
        },
        ({ worth }) => worth.mortgage,
      ),
    {
      key: 'market',
      label: t.market,
      width: 100,
      hasSort: true,
      format: ({ market, marketName }) => ($env.isLangEn ? market.toUpperCase() : marketName || '--'),
    },
  ]
  const all = columns.filter((column) => !!column)
  const order = $env.edition.positionColumns
  return order ? orderColumns(all, order) : all
}

const available = ({ currentAmount, frozenAmount }: LivePosition) =>
  amountOf(currentAmount).minus(amountOf(frozenAmount ?? 0))
