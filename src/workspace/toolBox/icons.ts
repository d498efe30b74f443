import type { catalogue } from '../layout/catalogue'

type Key = { [Group in keyof typeof catalogue]: keyof (typeof catalogue)[Group] }[keyof typeof catalogue]

const orders = 'M6 3h8l4 4v14H6zM14 3v4h4M9 12h6M9 16h6'

/** Lines of the pictures in the tool box, within 24 by 24. */
export const icons: Record<Key, string> = {
  'option-stock': 'M12 3.5l2.6 5.4 5.9.8-4.3 4.1 1 5.9-5.2-2.8-5.2 2.8 1-5.9-4.3-4.1 5.9-.8z',
  'k-line': 'M7 3v4M7 15v4M5 7h4v8H5zM17 5v3M17 17v4M15 8h4v9h-4z',
  'trade-detail': 'M4 6h3M4 12h3M4 18h3M10 6h10M10 12h6M10 18h10',
  clock: 'M12 3a9 9 0 1 0 0 18 9 9 0 1 0 0-18M12 7v5l3.5 2',
  'hk-buy-sell': 'M11 5H3v3h8M11 10.5H6v3h5M11 16H8v3h3M13 5h8v3h-8M13 10.5h5v3h-5M13 16h3v3h-3',
  'depth-plate': 'M3 20V5h3v4h2v5h3v6M21 20V5h-3v4h-2v5h-3v6M2 20h20',
  'mini-quote': 'M4 4h16v16H4zM4 9h16M10 9v11M10 14.5h10',
  'muti-quote': 'M4 4h6.5v6.5H4zM13.5 4H20v6.5h-6.5zM4 13.5h6.5V20H4zM13.5 13.5H20V20h-6.5z',
  'stock-trade': 'M8 20V4M8 4L4 8M16 4v16M16 20l4-4',
  'order-table-today': orders,
  'asset-list': 'M4 8h16v12H4zM4 8l12-4v4M15 12.5h5v3h-5z',
  'hold-table': 'M11 4v9h9a9 9 0 1 1-9-9M15 3.5A9 9 0 0 1 20.5 9H15z',
  'order-table-all': orders,
}
