import { wait } from '../timing'

/**
 * What the windows of the client share. Some browsers keep it, as they do their storage, from pages within those of
 * another site: there each window is alone.
 */

type Locks = Pick<LockManager, 'request'>

/** Locks for one window, without their modes: for each name one step after the other. */
export function createLocks(): Locks {
  const last = new Map<string, Promise<unknown>>()
  const request = (name: string, step: () => unknown) => {
    const result = (last.get(name) ?? Promise.resolve()).then(step)
    last.set(
      name,
      result.catch(() => {}),
    )
    return result
  }
  return { request } as Locks
}

const ownLocks = createLocks()
const areLocksShared = Promise.resolve(navigator.locks?.query()).then(Boolean, () => false)

export const locks = {
  request: async (name: string, step: () => unknown) =>
    ((await areLocksShared) ? navigator.locks : ownLocks).request(name, step),
} as Locks

/** What this window has been first to ask, and no other may yet. */
const own = new Set<string>()

/** Whether no other window has asked the same in the last `time` milliseconds. The first one may ask again. */
export async function isFirst(name: string, time: number): Promise<boolean> {
  if (own.has(name) || !(await areLocksShared)) return true
  return new Promise((resolve) => {
    void navigator.locks.request(name, { ifAvailable: true }, async (lock) => {
      resolve(!!lock)
      if (!lock) return
      own.add(name)
      await wait(time)
      own.delete(name)
    })
  })
}

/** Says something to all other windows, and hears what they say. */
export function openChannel(name: string): Pick<BroadcastChannel, 'onmessage' | 'postMessage' | 'close'> {
  try {
    return new BroadcastChannel(name)
  } catch {
    return { onmessage: null, postMessage() {}, close() {} }
  }
}
