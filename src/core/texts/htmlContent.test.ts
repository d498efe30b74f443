// @vitest-environment jsdom -- the purifier needs a complete document
import { expect, it } from 'vitest'
import { parseContent } from './htmlContent'

// `position` goes because TEXT_STYLE does not match it, while `color` passes. The address moves to
// `data-href` only after the purifier has run.
it('keeps what a text looks like, and takes the address out of its links', () => {
  expect(
    parseContent('<p style="color: red; position: fixed">A <b>b</b><a href="https://x.test/1?a=b">c</a></p>'),
  ).toBe('<p style="color: red;">A <b>b</b><a data-href="https://x.test/1?a=b">c</a></p>')
})

it('keeps sections and figures apart, and finds pictures without a scheme', () => {
  expect(
    parseContent('<section>A</section><figure><img src="//x.test/a.png"><figcaption>B</figcaption></figure>'),
  ).toBe('<section>A</section><figure><img src="https://x.test/a.png"><figcaption>B</figcaption></figure>')
})

// Three shapes of a video: the element itself, an element with `src`, and one that holds a
// `source`. The latter two are replaced whole, so the paragraph "A film" is lost with its `div`.
it.each([
  '<video class="rich-video" src="https://x.test/a.mp4" autoplay></video>',
  '<div class="wide rich-video" src="https://x.test/a.mp4"><p>A film</p></div>',
  '<p class="rich-video"><source src="https://x.test/a.mp4"></p>',
])('lets the user play a video, which never starts by itself: %s', (html) => {
  expect(parseContent(html)).toBe('<video src="https://x.test/a.mp4" controls=""></video>')
})

// ALLOW_DATA_ATTR is off, so a `data-href` that comes with the text is dropped; one in the result
// can only stem from an `href` that the purifier let through.
it.each([
  '<script>alert(1)</script>',
  '<iframe src="https://x.test/"></iframe>',
  '<form action="https://x.test/"><input name="password"></form>',
  '<img src="x" onerror="alert(1)">',
  '<a href="javascript:alert(1)">x</a>',
  '<a data-href="javascript:alert(1)">x</a>',
  '<div class="rich-video" src="javascript:alert(1)" poster="javascript:alert(1)"></div>',
])('leaves nothing that acts: %s', (html) => {
  expect(parseContent(`<p>text</p>${html}`)).not.toMatch(/script|x\.test|alert|input|form/)
})
