/** A list or menu is open: Escape closes it. */
export const hasMenu = () => !!document.querySelector('[aria-haspopup][aria-expanded="true"]')
