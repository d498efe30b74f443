import type { QuoteRow } from '../../src/net/records/quoteRow'

/** The server of this case tells when it sent a quote. */
type StampedQuote = QuoteRow & { sentAt?: number }

export interface Seen {
  /** Times between frames, in milliseconds. */
  frames: number[]
  /** For each quote that came into view: from the server to the screen. */
  waits: number[]
}

declare global {
  interface Window {
    /** What the page has seen since it was last asked. */
    takeSeen(): Seen
  }
}

export function watchFrames(rowsInView: () => (StampedQuote | undefined)[]) {
  let seen: Seen = { frames: [], waits: [] }
  let last = performance.now()
  let shown: (number | undefined)[] = []

  function look() {
    const now = performance.timeOrigin + performance.now()
    const stamps = rowsInView().map((row) => row?.sentAt)
    for (const [i, stamp] of stamps.entries()) if (stamp && stamp !== shown[i]) seen.waits.push(now - stamp)
    shown = stamps
  }
  function frame(time: number) {
    seen.frames.push(time - last)
    last = time
    setTimeout(look) // when this frame is drawn
    requestAnimationFrame(frame)
  }
  requestAnimationFrame(frame)

  window.takeSeen = () => {
    const taken = seen
    seen = { frames: [], waits: [] }
    return taken
  }
}
