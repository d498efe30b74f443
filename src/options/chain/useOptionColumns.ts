import { computed, onScopeDispose, shallowRef } from 'vue'
import { $bus } from '../../core/session/bus'
import { $settingsStore } from '../../core/settings/settings'
import { DEFAULT_US_OPTION_COLUMNS, usOptionColumnCatalogue, type UsOptionColumn } from './columns'

/** The names that the user has chosen, the column next to the strike first. A list of one's own. */
export const getUsOptionColumns = (): string[] => [
  ...($settingsStore.get('US_OPTION_COLUMNS') ?? DEFAULT_US_OPTION_COLUMNS),
]

export function saveUsOptionColumns(names: string[]) {
  $settingsStore.put('US_OPTION_COLUMNS', names)
  $bus.$emit('change-us-options-columns', names)
}

/** The columns of a chain as the user has them now. A name that this version doesn't know is passed over. */
export function useOptionColumns() {
  const names = shallowRef(getUsOptionColumns())
  const follow = (chosen: string[]) => (names.value = chosen)
  onScopeDispose($bus.$on('change-us-options-columns', follow))

  return computed(() =>
    names.value
      .map((name) => usOptionColumnCatalogue.get(name))
      .filter((column): column is UsOptionColumn => !!column),
  )
}
