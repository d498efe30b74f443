import { locks as sharedLocks } from '../../core/windows/betweenWindows'
import { $bus } from '../../core/session/bus'
import type { ApiError } from '../http/httpClient'

/**
 * One change to a document. It may run on several copies, also on one that another window has changed meanwhile,
 * and so it names things and not their places.
 */
export type Change<Document> = (document: Document) => void

/** Where a document is kept. */
interface DocumentSource<Document> {
  /** Names the lock between the windows. */
  name: string
  /** Undefined: the user has none yet. Rejects unless the document is whole. */
  read(): Promise<Document | undefined>
  /** Resolves with the document as the server has it now. */
  write(document: Document): Promise<Document>
  /** For a user who has none. */
  begin(): Document
  /** The copy on this machine, of this user alone: shown until the server has answered. */
  readCopy(): Document | undefined
  keepCopy(document: Document): void
}

interface Options {
  /** There is a document to show: at first the copy, then each that is loaded. */
  onLoad(isCopy: boolean): unknown
  /** Shared by all windows; a window that is gone holds none. */
  locks?: Pick<LockManager, 'request'>
}

const PAUSE = 5000

/**
 * A document that belongs to the user. The server keeps it whole, and every save replaces it. So that nothing is lost
 * on the way, a save reads the newest document, changes that one alone, and lets no other window save in between.
 */
export function createUserDocument<Document>(
  { name, read, write, begin, readCopy, keepCopy }: DocumentSource<Document>,
  { onLoad, locks = sharedLocks }: Options,
) {
  /** As the server is known to have it. */
  let stored: Document | undefined
  /** Counts what is read and saved: a late answer must not take the place of a newer one. */
  let turns = 0
  let storedTurn = 0
  let waiting: ReturnType<typeof setTimeout> | undefined
  let isAtRest = false

  function keep(document: Document, turn: number) {
    if (turn < storedTurn) return
    storedTurn = turn
    stored = document
    keepCopy(document)
  }

  /** Only while no other window saves: a first document must not take the place of the user's own. */
  const readOrBegin = async () => (await read()) ?? write(begin())

  /** Resolves whether the server has answered. It is asked again until it does. */
  async function load(): Promise<boolean> {
    clearTimeout(waiting)
    const { uuid } = $bus
    const turn = ++turns
    // Until the user is known, nobody can tell whose copy it is.
    if (!stored && uuid && (stored = readCopy())) void onLoad(true)
    try {
      await locks.request(name, () => {}) // what is on its way to the server comes first
      const document = (await read()) ?? (await locks.request(name, readOrBegin))
      expectUser(uuid)
      keep(document, turn)
    } catch (error) {
      console.warn(name, error)
      if (turn === turns && !isAtRest) waiting = setTimeout(load, PAUSE)
      return false
    }
    await onLoad(false)
    return true
  }

  /** Rejects when the server did not take it. */
  async function save(change: Change<Document>) {
    const { uuid } = $bus
    await locks.request(name, async () => {
      const document = await readOrBegin()
      expectUser(uuid)
      change(document)
      keepCopy(document)
      try {
        keep(await write(document), ++turns)
      } catch (error) {
        void load() // the server may have taken it all the same
        throw error
      }
    })
  }

  return {
    stored: () => stored,
    load,
    save,
    /** Nobody looks at it any more. What is being saved goes on. */
    rest() {
      isAtRest = true
      clearTimeout(waiting)
    },
  }
}

/** If another user has logged in meanwhile, he must neither see nor get the document of the one before him. */
function expectUser(uuid: string) {
  if ($bus.uuid !== uuid) throw {} satisfies ApiError
}
