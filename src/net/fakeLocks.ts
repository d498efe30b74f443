/** The locks that the windows of one run of the client share, without their modes: one after the other. */
export function createLocks() {
  let last: Promise<unknown> = Promise.resolve()
  const request = (_name: string, act: () => unknown) => {
    const result = last.then(act)
    last = result.catch(() => {})
    return result
  }
  return { request } as Pick<LockManager, 'request'>
}
