import type { Scaled } from '../../core/price'
import type { DepthLevel } from '../../net/push/quotePush'

/** Whose book it is, by market. Others have none. */
export const exchanges: Record<string, string | undefined> = { us: 'ARCA', sg: 'SGX' }

/** How many levels a side may have. */
export const levelChoices = (market: string | undefined) =>
  [5, 10, 20, 40, 60]
    .filter((level) => market !== 'sg' || level <= 20)
    .map((value) => ({ value, label: String(value) }))

export interface DepthCell extends DepthLevel {
  /** Entries at one price share a shade; the next price has the next one. */
  shade: number
  /** Share of the largest size on its side. */
  share: number
}

const SHADES = 10

export function cellsOf(levels: readonly DepthLevel[], depth: number): DepthCell[] {
  const shown = levels.slice(0, depth)
  const largest = Math.max(...shown.map(({ size }) => size))
  let shade = 0
  let last: Scaled | undefined = shown[0]?.price
  return shown.map((level) => {
    if (level.price !== last) shade = (shade + 1) % SHADES
    last = level.price
    return { ...level, shade, share: largest ? level.size / largest : 0 }
  })
}
