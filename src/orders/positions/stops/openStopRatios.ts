import { showOver } from '../../../ui/dialogs/showOver'
import StopRatioDialog from './StopRatioDialog.vue'
import type { StoppedPosition } from './stopRatios'

/** Lets the user change the stops of a position that is to end within the day. */
export function openStopRatios(position: StoppedPosition) {
  const remove = showOver(StopRatioDialog, { position, onClosed: () => remove() })
}
