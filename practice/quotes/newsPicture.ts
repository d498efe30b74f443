/*
 * Draws an SVG skyline from a seed alone, so an article gets the same picture each time, and
 * returns it as a data URL that needs no request.
 */
import { chance } from '../market/chance'

const [WIDTH, HEIGHT, HOUSES] = [300, 190, 12]

/** The address of a picture for an article: a skyline of its own. */
export function newsPicture(seed: number): string {
  const hue = Math.floor(chance(seed, 1) * 360)
  // Steps of 25 hold houses 22 wide with gaps of 3.
  const step = WIDTH / HOUSES
  const houses = Array.from({ length: HOUSES }, (_, i) => {
    const top = Math.floor(HEIGHT * (0.25 + 0.6 * chance(seed, i + 2)))
    return `M${i * step} ${HEIGHT}V${top}h${step - 3}V${HEIGHT}z`
  })
  const svg = `<svg xmlns="http://www.w3.org/2000/svg" width="${WIDTH}" height="${HEIGHT}">
    <rect width="100%" height="100%" fill="hsl(${hue} 45% 75%)"/>
    <path d="${houses.join('')}" fill="hsl(${hue} 40% 40%)"/></svg>`
  return `data:image/svg+xml,${encodeURIComponent(svg)}`
}
