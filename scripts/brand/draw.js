// Draws the pictures of the brands: node scripts/brand/draw.js [edition…]
import { mkdir } from 'node:fs/promises'
import path from 'node:path'
import puppeteer from 'puppeteer-core'
import { findBrowser } from '../findBrowser.mjs'
import { brands } from './brands.js'
import { faces, pictures } from './pictures.js'

const target = path.resolve(import.meta.dirname, '../../src/assets/brands')
const editions = process.argv.length > 2 ? process.argv.slice(2) : Object.keys(brands)

const browser = await puppeteer.launch({ executablePath: findBrowser(), args: ['--no-sandbox'] })
try {
  const page = await browser.newPage()
  const missing = await page.evaluate(findMissing, faces)
  if (missing.length) throw new Error(`Install these typefaces first: ${missing.join(', ')}`)

  for (const edition of editions) {
    await mkdir(path.join(target, edition), { recursive: true })
    for (const [file, draw, deviceScaleFactor] of pictures) {
      await page.setViewport({ width: 700, height: 500, deviceScaleFactor })
      await page.setContent(`<body style="margin: 0">${draw(brands[edition])}`)
      const drawing = await page.$('body > div')
      await drawing.screenshot({ path: path.join(target, edition, file), omitBackground: true })
    }
  }
} finally {
  await browser.close()
}

/** A face that is not there takes the widths of the next one in the list. */
function findMissing(names) {
  const context = document.createElement('canvas').getContext('2d')
  const width = (font) => {
    context.font = `40px ${font}`
    return context.measureText('Rag 708').width
  }
  return names.filter((name) => width(`'${name}', monospace`) === width('monospace'))
}
