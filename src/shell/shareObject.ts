import type { ShareObject } from '../core/platform/shellApi'

/** The record that all windows share. */
export const shareObject: ShareObject = {
  startSensor: false,
  selfStock: [],
  isStareWaterfallWindowExist: false,
  hkQuoteLevel: 0,
  sysLangType: '',
}
