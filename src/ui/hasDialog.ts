/** A dialog lies over the page: the control kit marks it so. Keys are for that dialog then. */
export const hasDialog = () => document.body.classList.contains('el-popup-parent--hidden')
