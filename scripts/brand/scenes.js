/**
 * The pictures behind the login card, 700 by 500. The card hides x 350 to 670; the logo stands at the upper
 * left. Each is quiet there and speaks at the lower left.
 */
const WIDTH = 700
const HEIGHT = 500

const range = (count, draw) => Array.from({ length: count }, (_, i) => draw(i)).join('')
const line = (points) => `M${points.map(([x, y]) => `${x.toFixed(1)} ${y.toFixed(1)}`).join('L')}`
const along = (step, y) =>
  Array.from({ length: Math.ceil(WIDTH / step) + 1 }, (_, i) => [i * step, y(i * step)])
const area = (points) => `${line(points)}V${HEIGHT}H0z`

/** A smooth line without a pattern: three waves that never meet again. */
const drift = (x, phase) =>
  Math.sin(x / 97 + phase) + 0.6 * Math.sin(x / 41 + phase * 2.3) + 0.3 * Math.sin(x / 19 + phase * 4.1)

export const scenes = {
  ridges: (accent) =>
    range(5, (i) => {
      const top = along(14, (x) => 285 + i * 42 - (34 - i * 3) * drift(x, i * 1.9 + 0.6))
      const crest = i === 2 ? `<path d="${line(top)}" stroke="${accent}" stroke-width="1.5"/>` : ''
      return `<path d="${area(top)}" fill="#fff" opacity="${0.05 + i * 0.01}"/>${crest}`
    }),

  waves: (accent) =>
    range(4, (i) => {
      const top = along(10, (x) => 300 + i * 45 + (30 - i * 4) * Math.sin(x / 88 + i * 1.3))
      return `<path d="${area(top)}" fill="${i === 3 ? accent : '#fff'}" opacity="${i === 3 ? 0.24 : 0.06}"/>`
    }),

  contours: (accent) =>
    range(17, (i) => {
      const points = along(
        10,
        (x) => 220 + i * 17 + (8 + i * 2.2) * Math.sin(x / 75 + i * 0.16) * Math.cos(x / 190),
      )
      return `<path d="${line(points)}" stroke="${i % 6 === 3 ? accent : '#fff'}" opacity="${i % 6 === 3 ? 0.7 : 0.16}"/>`
    }),

  columns: (accent) =>
    range(24, (i) => {
      const height = 50 + i * 11 + 22 * drift(i * 30, 1)
      const marked = i === 8
      return `<path d="M${i * 30 + 8} ${HEIGHT}v${-height.toFixed(0)}h18v${height.toFixed(0)}z" fill="${marked ? accent : '#fff'}" opacity="${marked ? 0.8 : 0.09}"/>`
    }),

  candles(accent) {
    const middle = (i) => 385 - i * 5.5 - 24 * drift(i * 36, 2.4)
    const bodies = range(32, (i) => {
      const half = 9 + 7 * Math.abs(drift(i * 53, 0.4))
      const x = i * 22 + 10
      const y = middle(i)
      const isRise = middle(i) < middle(i - 1)
      return `<g opacity="${isRise ? 0.3 : 0.14}"><path d="M${x} ${(y - half * 1.9).toFixed(1)}V${(y + half * 1.7).toFixed(1)}" stroke="#fff"/><path d="M${x - 5} ${(y - half).toFixed(1)}h10v${(half * 2).toFixed(1)}h-10z" fill="#fff"/></g>`
    })
    const average = Array.from({ length: 34 }, (_, i) => [
      i * 22 - 12,
      (middle(i - 4) + middle(i - 2) + middle(i)) / 3 + 44,
    ])
    return `${bodies}<path d="${line(average)}" stroke="${accent}" stroke-width="2" stroke-linejoin="round"/>`
  },

  arcs: (accent) =>
    range(14, (i) => {
      const marked = i === 5
      return `<circle cx="0" cy="500" r="${70 + i * 34}" stroke="${marked ? accent : '#fff'}" stroke-width="${marked ? 3 : 12}" opacity="${marked ? 0.9 : (0.1 - i * 0.005).toFixed(3)}"/>`
    }),

  beams: (accent) =>
    range(9, (i) => {
      const x = -240 + i * 92
      const marked = i === 3
      const width = marked ? 8 : 46
      return `<path d="M${x} 500h${width}l330-330h${-width}z" fill="${marked ? accent : '#fff'}" opacity="${marked ? 0.85 : 0.035 + (i % 3) * 0.02}"/>`
    }),

  tiles: (accent) =>
    range(9, (row) =>
      range(13, (column) => {
        const weight = Math.max(0, drift(column * 57 + row * 131, row)) * (row / 9)
        const x = column * 60 + (row % 2) * 30 - 30
        const marked = row === 6 && column === 3
        return `<path d="M${x} ${210 + row * 34}l30-34 30 34-30 34z" fill="${marked ? accent : '#fff'}" opacity="${marked ? 0.85 : (0.015 + weight * 0.09).toFixed(3)}"/>`
      }),
    ),

  dots: (accent) =>
    range(15, (row) =>
      range(40, (column) => {
        const wave = Math.sin(column / 3.2 + row / 4) + Math.cos(column / 7 - row / 2.6)
        const size = 1 + Math.max(0, 1 + wave) * (0.4 + row * 0.12)
        const marked = wave > 1.6
        return `<circle cx="${column * 18 + 10}" cy="${row * 18 + 232}" r="${size.toFixed(1)}" fill="${marked ? accent : '#fff'}" opacity="${marked ? 0.85 : (0.06 + row * 0.01).toFixed(2)}"/>`
      }),
    ),

  /** The engraving of a share certificate. */
  rosette: (accent) =>
    range(24, (i) => {
      const marked = i % 8 === 0
      return `<ellipse cx="175" cy="345" rx="205" ry="66" transform="rotate(${i * 7.5} 175 345)" stroke="${marked ? accent : '#fff'}" opacity="${marked ? 0.75 : 0.16}"/>`
    }),

  terraces: (accent) =>
    range(7, (i) => {
      const steps = range(9, (n) => `v${-14 - ((n * 7 + i * 5) % 11)}h${62 + ((n * 13 + i * 17) % 29)}`)
      return `<path d="M${-20 - i * 22} ${440 + i * 34}${steps}" stroke="${i === 2 ? accent : '#fff'}" stroke-width="${i === 2 ? 3 : 1.5}" opacity="${i === 2 ? 0.9 : 0.2}"/>`
    }),
}
