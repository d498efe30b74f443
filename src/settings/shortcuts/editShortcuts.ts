import { combinationOf } from '../../core/input'
import type { ShortcutAction, ShortcutEntry } from '../../core/settings/shortcutEntry'
import { shortcutKeyCodes } from '../../core/settings/shortcutKeyCodes'

/** Opens the index of the Hong Kong market, which not every edition has. */
export const isIndexEntry = (entry: ShortcutEntry) =>
  'eventName' in entry && entry.eventName === 'SHORTCUT_HIS_INDEX'

/** The key text of a press in a field of the table; empty takes the key away, undefined changes nothing. */
export function keyTextOf(event: KeyboardEvent): string | undefined {
  const { key, code, ctrlKey, altKey, shiftKey, metaKey } = event
  if (metaKey || !shortcutKeyCodes[code]) return undefined // a modifier alone has no name either
  if (key === '+' && !shiftKey) return undefined
  // A letter alone is for writing, not for orders.
  if (!ctrlKey && !altKey && !shiftKey && key.length === 1 && key !== ' ') return undefined
  return code === 'Backspace' ? '' : combinationOf(event)
}

const isBoundTo = (entry: ShortcutEntry, val: string): entry is ShortcutAction =>
  'val' in entry && !!val && entry.val === val

/** Which other action has the same key. */
export const clashOf = (list: readonly ShortcutEntry[], edited: ShortcutAction) =>
  list.find((entry): entry is ShortcutAction => entry !== edited && isBoundTo(entry, edited.val))

/** All actions that share their key with another. */
export const clashesIn = (list: readonly ShortcutEntry[]) =>
  new Set(list.filter((entry) => 'val' in entry && clashOf(list, entry)))
