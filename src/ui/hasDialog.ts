/** A dialog lies over the page: the control kit marks it so. Keys are for that dialog then. */
export const hasDialog = () => document.body.classList.contains('el-popup-parent--hidden')

/** A list or menu is open: Escape closes it. */
export const hasMenu = () => !!document.querySelector('[aria-haspopup][aria-expanded="true"], .pop-menu-mask')
