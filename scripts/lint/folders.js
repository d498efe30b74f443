import path from 'node:path'

/** The areas of screens: each imports only from those before it. */
const AREAS = [
  'auth', // login, passwords
  'quote', // what a quote means
  'plot', // drawing kit
  'trade', // trading without screens
  'selfstocks', // the watch list without screens
  'chart',
  'lists',
  'news',
  'alerts',
  'quotepanels', // order book, depth, brokers, trades, field grid
  'company', // data of a stock's company
  'stockdetail', // the column beside a chart that shows all of a stock
  'order', // the ticket
  'orders', // orders, deals, positions, assets
  'options',
  'watchlist',
  'stock', // the page of a stock
  'warrants', // and bull and bear contracts
  'markets',
  'multiQuote',
  'workspace',
  'ipo',
  'personal',
  'settings',
  'frame', // of the main window
  'gallery',
]

/** What each folder below src/ may import. */
const MAY_IMPORT = { core: [], net: ['core'], ui: ['core', 'net'], shell: ['core'] }
for (const [place, area] of AREAS.entries())
  MAY_IMPORT[area] = ['core', 'net', 'ui', ...AREAS.slice(0, place)]
/** Whose files are all open to others, but for the room that has an index. */
const SHARED = ['core', 'net', 'ui']

/** The rooms of the shared folders: each imports only from those before it, and from files that stand beside the rooms. */
const ROOMS = {
  core: ['platform', 'settings', 'environment', 'theme', 'windows', 'texts', 'session', 'input'],
  net: ['http', 'records', 'push', 'calls', 'trade', 'asking', 'quotes', 'user', 'files'],
  ui: [
    'charts',
    'form',
    'scroll',
    'dialogs',
    'sections',
    'menus',
    'phonePages',
    'quoteRights',
    'table',
    'tabs',
    'window',
  ],
}

const root = path.resolve(import.meta.dirname, '../..')

/** Folder of a file as a list: ["src", "core", …]. */
const partsOf = (file) => path.relative(root, file).split(path.sep)

const imports = {
  meta: { type: 'problem', schema: [] },
  create(context) {
    const from = partsOf(context.filename)

    function check(node) {
      const source = node.source?.value
      if (typeof source !== 'string' || !source.startsWith('.')) return
      const to = partsOf(path.resolve(path.dirname(context.filename), source))
      // What is loaded later, once all are there, closes no circle of rooms.
      const fault = (node.type !== 'ImportExpression' || from[1] !== to[1]) && findFault(from, to)
      if (fault) context.report({ node, message: fault })
    }

    return {
      ImportDeclaration: check,
      ImportExpression: check,
      ExportAllDeclaration: check,
      ExportNamedDeclaration: check,
    }
  },
}

function findFault(from, to) {
  if (from[0] === 'practice' && to[0] === 'src' && !['core', 'net'].includes(to[1]))
    return 'The practice services share only the types of src/core and src/net.'
  if (from[0] !== 'src' || to[0] !== 'src' || from.length < 3) return
  if (from[1] === to[1]) return findRoomFault(from, to)
  if (from[1] === 'app' || to[1] === 'assets') return // app puts everything together

  const allowed = MAY_IMPORT[from[1]]
  if (!allowed) return `scripts/lint/folders.js does not know src/${from[1]}: give it its place there.`
  if (!allowed.includes(to[1])) return `src/${from[1]} may not import from src/${to[1]}.`
  if (!SHARED.includes(to[1]) && to.length > 2 && to[2] !== 'index')
    return `Import what src/${to[1]}/index.ts offers, not a file behind it.`
  if (to[2] === 'input' && to.length > 3 && !isTest(from))
    return 'Import what src/core/input/index.ts offers, not a file behind it.'
}

const isTest = (from) => from.at(-1).endsWith('.test.ts')

/** A test may lie anywhere. */
function findRoomFault([, folder, ...from], [, , ...to]) {
  const rooms = ROOMS[folder]
  if (!rooms || to.length < 2 || isTest(from)) return
  const place = from.length < 2 ? -1 : rooms.indexOf(from[0])
  if (!rooms.includes(to[0]))
    return `scripts/lint/folders.js does not know src/${folder}/${to[0]}: give it its place there.`
  if (rooms.indexOf(to[0]) > place)
    return `src/${[folder, ...from].join('/')} may not import from src/${folder}/${to[0]}.`
}

export default { rules: { imports } }
