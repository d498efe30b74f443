/*
 * Describes the table of exercise applications: one entry per column, with its label, width and,
 * where the raw value won't do, a format. The entries are built once on import, so labels and
 * widths follow the language set at that moment.
 */
import { $env } from '../../core/environment/env'
import type { ExerciseRecord } from '../../net/trade/orderRecords'
import type { TableBaseColumn } from '../../ui/table/tableBaseColumn'
import { chainTexts } from '../chain/chainTexts'
import { optionTexts as t } from '../texts'

/**
 * Whoever makes the rows has to add the market to each record.
 */
export type ExerciseRow = ExerciseRecord & { market: 'OP' }

export const states = { W: t.waiting, P: t.declared, D: t.completed, C: t.cancelled }
export const rights = { C: chainTexts.call, P: chainTexts.put }

/**
 * English labels get the first width, others the second: the status column is 110 or 80 wide.
 */
const width = (english: number, chinese: number) => ($env.isLangEn ? english : chinese)
const cancelButton = { key: 'cancel', btnName: t.cancel, className: 'blueClass at-once' }

export const exerciseColumns: TableBaseColumn<ExerciseRow>[] = [
  {
    key: 'operateBtnList',
    label: t.operate,
    width: 70,
    // Only an application still waiting can be cancelled; with status P, D or C the list is empty.
    operateBtnList: ({ status }) => (status === 'W' ? [cancelButton] : []),
  },
  { key: 'tradeDate', label: t.tradeDate, width: width(130, 100) },
  { key: 'status', label: t.status, width: width(110, 80), format: ({ status }) => states[status] ?? '--' },
  { key: 'exerciseType', label: t.exerciseType, width: width(180, 80), format: () => t.early },
  {
    key: 'optionSide',
    label: t.optionType,
    width: 90,
    // A side other than C or P leaves the cell empty.
    format: ({ optionSide }) => ({ C: 'Call', P: 'Put' })[optionSide] ?? '',
  },
  { key: 'symbol', label: t.securitiesCode, width: 180, className: 'cell-center' },
  { key: 'qty', label: t.quantity, width: width(130, 80) },
  { key: 'stockCode', label: t.subject, width: width(160, 80) },
  { key: 'exercisePrice', label: t.strikePrice, width: 90 },
  { key: 'expireDate', label: t.expiry, width: width(110, 100) },
  { key: 'frozenAmount', label: t.frozenShares, width: width(190, 80) },
  { key: 'frozenBalance', label: t.frozenMoney, width: width(260, 100) },
  { key: 'orderId', label: t.orderNumber, width: 180, className: 'cell-center' },
]
