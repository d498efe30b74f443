import type { EventEmitter } from 'node:events'

/** Tells the listeners what is about to happen, and whether they let it. */
export function isAllowed(emitter: EventEmitter, name: string, details = {}): boolean {
  let isPrevented = false
  emitter.emit(name, { ...details, preventDefault: () => (isPrevented = true) })
  return !isPrevented
}
