/**
 * The entry at an index that is known to lie within the list, for lists that run side by side. A chart reads bars and
 * prices thousands of times for each picture: a check, or a default, would only cost time.
 */
export const at = <T>(list: readonly T[], index: number): T => list[index]!
