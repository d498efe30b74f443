import { openChannel } from './betweenWindows'

const NAME = 'clicks'

/** Has this window tell all of the client's when its user clicks. */
export function tellClicks() {
  const windows = openChannel(NAME)
  document.addEventListener('click', () => windows.postMessage(null), true)
}

/** Hears of the clicks in all windows, this one too. The result ends it. */
export function onClickAnywhere(listener: () => void) {
  const clicks = openChannel(NAME)
  clicks.onmessage = listener
  return () => clicks.close()
}
