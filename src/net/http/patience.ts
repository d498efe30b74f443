import { AxiosError } from 'axios'

const SHORTEST = 3_000
const LONGEST = 30_000

/**
 * How long to wait for an answer of a service where its caller would rather ask anew: three times what the service
 * takes at present. Of the requests given up one runs on, to learn whether they are lost or the service is slow.
 */
export function createPatience() {
  /** What answers take, in milliseconds: a slow one counts at once, and is forgotten over the next ones. */
  let pace = 0
  /** The same for each call by its name: one may be slow among quick ones. */
  const paces: Record<string, number> = {}
  let isOneRunningOn = false

  return async function inTime<Answer>(
    send: (signal: AbortSignal) => Promise<Answer>,
    isImpatient: boolean,
    call = '',
  ): Promise<Answer> {
    const begin = performance.now()
    const age = () => performance.now() - begin
    const controller = new AbortController()
    const answer = send(controller.signal)
    answer.then(
      () => {
        pace = Math.max(age(), pace / 2)
        paces[call] = Math.max(age(), (paces[call] ?? 0) / 2)
      },
      () => {},
    )
    if (!isImpatient) return answer

    let timer: ReturnType<typeof setTimeout> | undefined
    const late = new Promise<never>((_, giveUp) => {
      const look = () => {
        const rest = Math.min(Math.max(3 * pace, 3 * (paces[call] ?? 0), SHORTEST), LONGEST) - age()
        if (rest > 0) return void (timer = setTimeout(look, rest))
        giveUp(new AxiosError('late', AxiosError.ETIMEDOUT))
        if (isOneRunningOn) return controller.abort()
        isOneRunningOn = true
        const end = () => (isOneRunningOn = false)
        answer.then(end, end)
      }
      look()
    })
    return Promise.race([answer, late]).finally(() => clearTimeout(timer))
  }
}
