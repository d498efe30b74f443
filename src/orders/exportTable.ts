import dayjs from 'dayjs'
import { isVNode } from 'vue'
import { saveFile } from '../ui/saveFile'
import type { TableBaseColumn } from '../ui/table/tableBaseColumn'

/** What can be read in a cell; a sign that is drawn, such as that of a market, has no text. */
function textOf(content: unknown): string {
  if (Array.isArray(content)) return content.map(textOf).join('')
  if (isVNode(content)) return typeof content.type === 'string' ? textOf(content.children) : ''
  return String(content ?? '')
}

function cellText<Row extends object>(column: TableBaseColumn<Row>, row: Row, index: number): string {
  const content = column.format ? column.format(row, index) : row[column.key as keyof Row] || ''
  return textOf(content).trim() || '--'
}

/** The tab before each text keeps spreadsheets from reading codes as numbers and texts as formulas. */
const quoted = (text: string) => `"\t${text.replaceAll('"', '""')}"`

export function writeTable<Row extends object>(
  columns: readonly TableBaseColumn<Row>[],
  rows: readonly Row[],
): string {
  const written = columns.filter(({ operateBtnList }) => !operateBtnList)
  const lines = [
    written.map(({ label }) => label),
    ...rows.map((row, index) => written.map((column) => cellText(column, row, index))),
  ]
  return lines.map((cells) => cells.map(quoted).join(',')).join('\r\n')
}

/** Hands the rows to the user as a file for spreadsheets. */
export function exportTable<Row extends object>(
  title: string,
  columns: readonly TableBaseColumn<Row>[],
  rows: readonly Row[],
) {
  saveFile(`${title}_${dayjs().format('YYYYMMDD_HHmmss')}.csv`, writeTable(columns, rows))
}
