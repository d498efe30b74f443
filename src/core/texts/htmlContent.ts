import DOMPurify, { type Config } from 'dompurify'
import { withScheme } from '../windows/openExternal'

/** Text with its formatting, pictures, videos, tables and lists. */
const CONTENT: Config = {
  ALLOWED_TAGS: (
    'section article header footer figure figcaption p div span br hr h1 h2 h3 h4 h5 h6 ' +
    'b strong i em u s sub sup small font blockquote pre code center ' +
    'a img video source table caption colgroup col thead tbody tfoot tr th td ul ol li dl dt dd'
  ).split(' '),
  ALLOWED_ATTR:
    'class href src poster alt title width height align valign color size colspan rowspan start style'.split(
      ' ',
    ),
  ALLOW_DATA_ATTR: false,
  ALLOW_ARIA_ATTR: false,
  RETURN_DOM_FRAGMENT: true,
}

/** Style properties of text. Others could lay the content over the rest of the screen. */
const TEXT_STYLE = /^(color|background-color|font(-.+)?|text-.+|line-height|letter-spacing|vertical-align)$/

function readContent(html: string): DocumentFragment {
  return DOMPurify.sanitize(html, CONTENT) as unknown as DocumentFragment
}

/** Articles mark the place of a video by any element, which has its address or holds its source. */
function videoFor(place: Element): Element {
  const video = place.ownerDocument.createElement('video')
  const src = place.getAttribute('src') || place.querySelector('source')?.getAttribute('src')
  for (const [name, address] of Object.entries({ src, poster: place.getAttribute('poster') }))
    if (address) video.setAttribute(name, address)
  return video
}

/** HTML of a server, fit to be shown. A link keeps its address in `data-href`, so that a click does not follow it. */
export function parseContent(html: string): string {
  const content = readContent(html)
  for (const link of content.querySelectorAll('a[href]')) {
    link.setAttribute('data-href', link.getAttribute('href')!)
    link.removeAttribute('href')
  }
  for (const place of content.querySelectorAll('.rich-video:not(video)')) place.replaceWith(videoFor(place))
  for (const video of content.querySelectorAll('video')) video.setAttribute('controls', '')
  for (const name of ['src', 'poster'])
    for (const element of content.querySelectorAll(`[${name}]`))
      element.setAttribute(name, withScheme(element.getAttribute(name)!))
  for (const element of content.querySelectorAll('[class]')) element.removeAttribute('class')
  for (const { style } of content.querySelectorAll<HTMLElement>('[style]'))
    for (const property of [...style]) if (!TEXT_STYLE.test(property)) style.removeProperty(property)

  const page = document.implementation.createHTMLDocument()
  page.body.append(content)
  return page.body.innerHTML
}
