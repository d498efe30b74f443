/** Ids in JSON that are written as numbers with more digits than each number can hold. */
const LONG_ID = /("\w*(?:[iI]d|No)":\s*)(\d{16,})(?=[\s,}])/g

/** Lets them be read as text: a rounded id is that of another order. */
export const exactIds = (json: string) =>
  json.replace(LONG_ID, (whole, name, id) => (Number.isSafeInteger(Number(id)) ? whole : `${name}"${id}"`))
