/**
 * What the user leaves on a page: where he was in a list, what he had filtered. It stands in the page's history entry,
 * so that only the ways back have it, and it counts once.
 */
type LeftState = Record<string, unknown>

export const leftState = (): LeftState => history.state?.left ?? {}

export const keepLeft = (name: string, value?: unknown) =>
  history.replaceState({ ...history.state, left: { ...leftState(), [name]: value } }, '')

export function takeLeft<Value>(name: string): Value | undefined {
  const value = leftState()[name] as Value | undefined
  if (value) keepLeft(name)
  return value
}
