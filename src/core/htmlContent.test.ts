// @vitest-environment jsdom -- the purifier needs a complete document
import { expect, it } from 'vitest'
import { getHtmlText, parseContent } from './htmlContent'

it('keeps what a text looks like, and takes the address out of its links', () => {
  expect(
    parseContent('<p style="color: red; position: fixed">A <b>b</b><a href="https://x.test/1?a=b">c</a></p>'),
  ).toBe('<p style="color: red;">A <b>b</b><a data-href="https://x.test/1?a=b">c</a></p>')
})

it('lets the user play a video, which never starts by itself', () => {
  expect(parseContent('<video class="rich-video" src="https://x.test/a.mp4" autoplay></video>')).toBe(
    '<video src="https://x.test/a.mp4" controls=""></video>',
  )
})

it.each([
  '<script>alert(1)</script>',
  '<iframe src="https://x.test/"></iframe>',
  '<form action="https://x.test/"><input name="password"></form>',
  '<img src="x" onerror="alert(1)">',
  '<a href="javascript:alert(1)">x</a>',
  '<a data-href="javascript:alert(1)">x</a>',
])('leaves nothing that acts: %s', (html) => {
  expect(parseContent(`<p>text</p>${html}`)).not.toMatch(/script|x\.test|alert|input|form/)
})

it('reads the text alone', () => {
  expect(getHtmlText('<p>Up <b>3%</b> &amp; more</p><script>alert(1)</script>')).toBe('Up 3% & more')
})
