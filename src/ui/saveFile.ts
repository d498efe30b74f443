/** Marks the text as UTF-8 for spreadsheets. */
const BYTE_ORDER_MARK = '\uFEFF'

/** Offers a text to the user as a file. */
export function saveFile(name: string, text: string) {
  const link = document.createElement('a')
  link.href = URL.createObjectURL(new Blob([BYTE_ORDER_MARK + text]))
  link.download = name
  link.click()
  setTimeout(() => URL.revokeObjectURL(link.href))
}
