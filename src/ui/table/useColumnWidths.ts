import { computed, reactive, toValue, watch, type MaybeRefOrGetter } from 'vue'
import { storage } from '../../core/platform/storage'
import { nameOf, type TableColumn } from './column'

const DEFAULT_WIDTH = 140
const MIN_WIDTH = 10

type Column = Pick<TableColumn<never>, 'key' | 'name' | 'width'>

/** The widths of some columns, as the user left them when there is a `storageKey`. */
export function useColumnWidths(columns: MaybeRefOrGetter<readonly Column[]>, storageKey?: string) {
  const names = computed(() => toValue(columns).map(nameOf))
  /** Set by the user. */
  const chosen = reactive(new Map<string, number>(storageKey ? read(storageKey, names.value) : []))
  const widths = computed(() =>
    toValue(columns).map((column) => chosen.get(nameOf(column)) ?? column.width ?? DEFAULT_WIDTH),
  )

  /** Widths are stored by position; a column without one keeps its own. */
  function save() {
    if (storageKey && chosen.size)
      storage.setItem(storageKey, names.value.map((name) => chosen.get(name) ?? '').join('|'))
  }
  watch(() => names.value.join('|'), save)

  return {
    widths,
    setWidth: (index: number, width: number) =>
      void chosen.set(names.value[index]!, Math.max(MIN_WIDTH, Math.round(width))),
    save,
  }
}

const read = (storageKey: string, names: string[]) =>
  (storage.getItem(storageKey) ?? '').split('|').flatMap((text, index) => {
    const [name, width] = [names[index], parseInt(text)]
    return name !== undefined && width >= MIN_WIDTH ? [[name, width] as const] : []
  })
