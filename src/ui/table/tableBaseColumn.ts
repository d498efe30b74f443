import type { Ref } from 'vue'
import type { CellContent, TableColumn } from './column'

/** What `useAnswer` and the lists of the broker tell of themselves. */
export interface ListSource {
  answer: Readonly<Ref<unknown>>
  isLoading: Readonly<Ref<boolean>>
  failure: Readonly<Ref<string>>
  /** The answer lacks what has changed since; absent: it does when the last request failed. */
  isOld?: Readonly<Ref<boolean>>
  reload(): unknown
}

/** Fields of an order, deal or position that the table itself reads. */
export interface StockRecord {
  market: string
  symbol: string
}

/**
 * A column of orders, deals or positions. The keys "operate", "operateList", "operateBtnList" and "checkbox" make
 * cells of their own.
 */
export interface TableBaseColumn<Row> extends TableColumn<Row> {
  /** What the user clicks in the columns "operate" and "operateList". */
  btnArr?(row: Row, index: number): CellContent
  /** Entries of the row's menu. */
  operateList?(row: Row): { btnName: string; btnTag: string }[]
  /** Buttons of the column "operateBtnList". */
  operateBtnList?(row: Row): { key: string; btnName: string; className?: string }[]
  /** A number that the user can raise and lower in its cell. */
  tdOperateConfig?: { type: 'changeNum'; isShow(row: Row): boolean }
  /** Column "checkbox": the values of the ticked rows, or one flag. Must be reactive. */
  checkList?: unknown[] | boolean
  value?(row: Row, index: number): unknown
}
