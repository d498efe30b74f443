const OPEN = '[aria-haspopup][aria-expanded="true"], .el-popover[aria-hidden="false"], .pop-menu-mask'
let wasOpen = false

// Some close before anyone else hears of the key.
addEventListener('keydown', () => (wasOpen = !!document.querySelector(OPEN)), { capture: true })

/** A list or menu was open when the key went down: Escape closes it. */
export const hasMenu = () => wasOpen
