import type { Ref } from 'vue'
import type { TableColumn } from './column'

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

/** A column of orders, deals or positions. */
export interface TableBaseColumn<Row> extends TableColumn<Row> {
  /** Entries of the row's menu. */
  operateList?(row: Row): { btnName: string; btnTag: string }[]
  /** Buttons in place of a text. */
  operateBtnList?(row: Row): { key: string; btnName: string; className: string }[]
  /** Whether the user can raise and lower the number in its cell. */
  canStep?(row: Row): boolean
}
