/** Of the slices of a pie, the largest first. */
export const sliceColours = [
  '#46CFCA',
  '#46ACFF',
  '#5793FF',
  '#5764FF',
  '#684BDE',
  '#E5757A',
  '#F48053',
  '#FAA855',
  '#FFBA00',
  '#CBCC47',
]
