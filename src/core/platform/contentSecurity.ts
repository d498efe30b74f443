/** What the client's pages may load and run, and which page may show them in a frame. */
export const contentSecurity = (frameAncestors = "'none'") =>
  [
    "default-src 'none'",
    "script-src 'self'",
    'worker-src blob: data:',
    "style-src 'self' 'unsafe-inline'",
    "font-src 'self' data:",
    'img-src * data: blob:',
    'media-src * data:',
    'connect-src *',
    'frame-src http: https:',
    "base-uri 'none'",
    "form-action 'none'",
    `frame-ancestors ${frameAncestors}`,
  ].join('; ')
