import { qdHttp } from './clients'

/** Finds securities by code, name or initials. */
export const searchStocks = qdHttp.get('/quotes-search/api/v1/search')
