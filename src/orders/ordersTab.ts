/** An area shows today's orders or those of the past. */
export type OrdersKind = 'today' | 'all'

/** Its lists: today's orders, today's deals, past orders, orders that wait for a price. */
export type OrdersTab = 'today' | 'statistic' | 'all' | 'condition'
