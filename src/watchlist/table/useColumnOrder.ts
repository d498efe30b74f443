import { shallowRef } from 'vue'
import { storage } from '../../core/platform/storage'
import { moveItem, orderColumns } from '../../ui/table/columnOrder'
import type { TableColumn } from '../../ui/table/column'

const STORAGE_KEY = 'selfStockColumnSort'

/** Columns in the order that the user gave them. */
export function useColumnOrder<Row>(columns: TableColumn<Row>[]) {
  const ordered = shallowRef(orderColumns(columns, readNames().join('|')))
  return {
    columns: ordered,
    moveColumn(from: number, to: number) {
      ordered.value = moveItem(ordered.value, from, to)
      storage.setItem(STORAGE_KEY, JSON.stringify(ordered.value.map(({ key }) => key)))
    },
  }
}

function readNames(): string[] {
  try {
    const names = JSON.parse(storage.getItem(STORAGE_KEY) ?? '[]')
    return Array.isArray(names) ? names : []
  } catch (error) {
    console.error('初始化顺序报错', error)
    return []
  }
}
