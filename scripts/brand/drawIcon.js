// Draws the icon of the program, for windows and tray: node scripts/brand/drawIcon.js
import { mkdirSync, writeFileSync } from 'node:fs'
import path from 'node:path'
import puppeteer from 'puppeteer-core'
import { findBrowser } from '../findBrowser.mjs'
import { brands } from './brands.js'

const target = path.resolve(import.meta.dirname, '../../public/icon')
const SIZES = [16, 32, 48, 256]

const {
  colors: [ground, accent],
  mark,
} = brands.corvane
const icon = `<body style="margin: 0">
  <svg viewBox="0 0 32 32" fill-rule="evenodd" style="display: block; width: 100vw">
    <rect width="32" height="32" rx="7" fill="${ground}" />
    <g transform="translate(4 4)"><path d="${mark[0]}" fill="#fff" /><path d="${mark[1]}" fill="${accent}" /></g>
  </svg>`

const browser = await puppeteer.launch({
  executablePath: findBrowser(),
  args: ['--no-sandbox'],
})
const page = await browser.newPage()
const pictures = []
for (const size of SIZES) {
  await page.setViewport({ width: size, height: size })
  await page.setContent(icon)
  pictures.push(await page.screenshot({ omitBackground: true }))
}
await browser.close()

mkdirSync(target, { recursive: true })
const write = (name, content) => writeFileSync(path.join(target, name), content)
write('desktop-logo.png', pictures.at(-1))
write('desktop-logo.ico', packIcon(pictures))
// The menu bar of macOS shows an icon as large as it is.
write('menu-bar-logo.png', pictures[0])
write('menu-bar-logo@2x.png', pictures[1])

/** An .ico file: a header, an entry for each picture, the pictures. */
function packIcon(files) {
  const header = Buffer.alloc(6 + 16 * files.length)
  header.writeUInt16LE(1, 2)
  header.writeUInt16LE(files.length, 4)
  let offset = header.length
  files.forEach((file, index) => {
    const entry = 6 + 16 * index
    header[entry] = header[entry + 1] = SIZES[index] % 256
    header.writeUInt16LE(1, entry + 4)
    header.writeUInt16LE(32, entry + 6)
    header.writeUInt32LE(file.length, entry + 8)
    header.writeUInt32LE(offset, entry + 12)
    offset += file.length
  })
  return Buffer.concat([header, ...files])
}
