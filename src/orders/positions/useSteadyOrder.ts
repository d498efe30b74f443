import { computed, onScopeDispose, shallowRef, watch, type Ref } from 'vue'
import { throttle } from '../../core/timing'
import type { ColumnSort, TableColumn } from '../../ui/table/column'
import { sortRows } from '../../ui/table/sortRows'

/** A row stays in its place so long, whatever prices do: one must be able to read it, and to hit it. */
const PAUSE = 1000

/** Live rows in the order of a column. Other rows or another column count at once. */
export function useSteadyOrder<Row extends object>(
  rows: () => readonly Row[],
  keyOf: (row: Row) => string,
  columns: readonly TableColumn<Row>[],
  sort: Ref<ColumnSort | undefined>,
) {
  const places = shallowRef(new Map<string, number>())
  function arrange() {
    places.value = new Map(sortRows(rows(), columns, sort.value).map((row, place) => [keyOf(row), place]))
  }
  const arrangeLater = throttle(arrange, PAUSE)
  watch(rows, () => sort.value?.order && arrangeLater())
  watch([sort, () => rows().map(keyOf).join()], arrange, { immediate: true })
  onScopeDispose(arrangeLater.cancel)

  const placeOf = (row: Row) => places.value.get(keyOf(row)) ?? Infinity
  return computed(() => (sort.value?.order ? rows().toSorted((a, b) => placeOf(a) - placeOf(b)) : rows()))
}
