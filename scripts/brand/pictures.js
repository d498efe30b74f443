import { scenes } from './scenes.js'

/** Lettering: faces of the Debian packages fonts-urw-base35 and fonts-liberation. */
const types = {
  sans: "700 17px 'Nimbus Sans'; letter-spacing: 0.2px",
  gothic: "600 17px 'URW Gothic'; letter-spacing: 0.3px",
  narrow: "700 18px 'Liberation Sans Narrow'; letter-spacing: 1.4px; text-transform: uppercase",
  century: "700 17px 'C059'; letter-spacing: 0.2px",
  palatino: "700 19px 'P052'; letter-spacing: 0.3px",
  bookman: "600 17px 'URW Bookman'; letter-spacing: 0",
}

export const faces = Object.values(types).map((type) => /'(.*)'/.exec(type)[1])

/** Mark and name on one line, 28 pixels high. */
const logo = ({ name, colors, type, mark }, ink, accent = colors[1]) => `
  <div style="display: inline-flex; align-items: center; gap: 8px; height: 28px; white-space: nowrap; color: ${ink}; font: ${types[type]}">
    <svg width="24" height="24" viewBox="0 0 24 24" fill-rule="evenodd">
      <path d="${mark[0]}" fill="${ink}" /><path d="${mark[1]}" fill="${accent}" />
    </svg>
    <span style="text-box: trim-both cap alphabetic">${name}</span>
  </div>`

/** The logo in one faint colour, in the middle of a field 125 to 24. */
const watermark = (brand, ink) => `
  <div style="display: flex; align-items: center; justify-content: center; width: 250px; height: 48px">
    <div style="opacity: 0.1; zoom: 1.5">${logo(brand, ink, ink)}</div>
  </div>`

const loginBackground = (brand) => `
  <div style="position: relative; width: 700px; height: 500px; background: ${brand.colors[0]}">
    <svg width="700" height="500" fill="none" style="position: absolute">${scenes[brand.scene](brand.colors[1])}</svg>
    <div style="position: absolute; left: 40px; top: 48px; zoom: 1.5">${logo(brand, '#fff')}</div>
  </div>`

/** File name, drawing, and pixels of the file for each pixel of the layout. */
export const pictures = [
  ['login-bg.png', loginBackground, 2],
  ['logo-bar.png', (brand) => logo(brand, '#fff'), 3],
  ['logo-bar--black.png', (brand) => logo(brand, brand.colors[0]), 3],
  ['logo-watermark.png', (brand) => watermark(brand, '#fff'), 4],
  ['logo-watermark--black.png', (brand) => watermark(brand, '#000'), 4],
]
