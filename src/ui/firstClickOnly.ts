/**
 * For `@click.capture`, where a click costs money: of a double click the first counts alone. The second would press
 * the same button again, or what has come under the pointer meanwhile.
 */
export function firstClickOnly(event: MouseEvent) {
  if (event.detail < 2) return
  event.preventDefault()
  event.stopPropagation()
}
