/** Orders two versions such as "1.10.0" by their numbers; of two that begin alike the longer is the later. */
export function compareVersion(a: string, b: string): -1 | 0 | 1 {
  const numbersOf = (version: string) => version.split('.').map((part) => parseInt(part))
  const left = numbersOf(a)
  const right = numbersOf(b)
  for (const [i, theirs] of right.entries()) {
    const ours = left[i]
    if (ours === undefined || ours < theirs) return -1
    if (ours > theirs) return 1
  }
  return left.length > right.length ? 1 : 0
}
