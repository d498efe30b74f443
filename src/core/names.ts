/** For names that no other machine gives, though none knows of the others. Older clients count on from the highest. */
export const newNumber = () => Math.floor(Math.random() * 1e15)

/** The first of each name. */
export const distinct = <T>(list: T[], nameOf: (one: T) => string) =>
  list.filter((one, index) => list.findIndex((other) => nameOf(other) === nameOf(one)) === index)
