/** Application type by edition code, as the servers know it. */
export const editionAppTypes: Record<string, number> = {
  corvane: 999,
  brelvant: 45,
  ossiter: 23,
  lumbra: 25,
  valtish: 26,
  poltiva: 28,
  ismor: 30,
  trandel: 32,
  dremmon: 34,
  golva: 35,
  norbe: 39,
  k708: 45,
  sarpetto: 52,
  vurdi: 54,
  pemlor: 56,
  dascon: 60,
  ostravine: 62,
  bellwin: 63,
  t3marvelon: 65,
  kelb: 70,
  quelvar: 71,
  zenko: 86,
  plovarin: 87,
  ferni: 94,
}

/** Codes that stand for another. */
export const editionAliases: Record<string, string> = { wendlock: 'norbe' }

/** Editions whose broker serves pages under a domain of its own. */
export const ownDomainEditions = ['valtish', 'bellwin']
