/** The sectors of some markets by the letters under which people look for them, in each language. */
export type SectorDirectory<Market extends string, Sector> = Record<
  'cn' | 'tc' | 'en',
  Record<Market, { map: Record<string, Sector[]> }>
>

/** The code is that of its ranked list, behind the two letters of its market. */
export type Industry = Record<'industry_code_kq' | 'industry_name', string>
export type Concept = Record<'conception_code_kq' | 'conception_name', string>
