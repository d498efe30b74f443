/** Orders two versions such as "1.10.0" by their numbers; of two that begin alike the longer is the later. */
export function compareVersion(a: string, b: string): -1 | 0 | 1 {
  const [left, right] = [a, b].map((version) => version.split('.').map((part) => parseInt(part)))
  for (let i = 0; i < Math.max(left.length, right.length); i++) {
    if (i === left.length || left[i] < right[i]) return -1
    if (i === right.length || left[i] > right[i]) return 1
  }
  return 0
}
