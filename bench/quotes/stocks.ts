/**
 * Makes the ids of 2000 stocks, hk00001 to hk02000.
 */
export const stockIds = Array.from({ length: 2000 }, (_, i) => `hk${String(i + 1).padStart(5, '0')}`)
export const IN_VIEW = 40
