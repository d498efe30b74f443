/**
 * Closes a small page that this program has opened in the web build, as the shell closes the windows beside the main one.
 * Tells whether it was one: the user's own tabs stay.
 */
export function closeSmallPage(): boolean {
  if (!isOpenedByClient()) return false
  window.close()
  return true
}

function isOpenedByClient(): boolean {
  const opener = window.opener as Window | null
  try {
    return opener?.location.origin === location.origin
  } catch {
    return false // the page of a stranger
  }
}
