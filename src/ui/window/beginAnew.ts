import { $showLoading } from '../dialogs/loading'

/** Loads the page anew. On a slow line that takes a while, in which nothing on the old one may act. */
export function beginAnew() {
  if (document.body.inert) return // on its way, and would begin from the start
  document.body.inert = true // for a control that has the focus, too
  $showLoading()
  location.reload()
}
