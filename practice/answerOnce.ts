import type { Service } from './service'

const KEPT = 1000

/**
 * A call that comes again under the same `X-Request-Id` gets the first answer, and nothing happens twice. It is the
 * browser that repeats: whenever a connection that it had used before breaks without an answer.
 */
export function answerOnce(service: Service): Service {
  const answers = new Map<string, Promise<unknown>>()

  const once =
    (name: string, answer: Service[keyof Service]): Service[keyof Service] =>
    (call) => {
      const { 'x-request-id': id, authorization, 'x-zv-user-token': hosted } = call.headers
      if (!id) return answer(call)
      const key = [name, id, authorization, hosted].join(' ')
      const known = answers.get(key)
      if (known) return known

      const given = (async () => answer(call))()
      answers.set(key, given)
      if (answers.size > KEPT) answers.delete(answers.keys().next().value!)
      return given
    }
  return Object.fromEntries(Object.entries(service).map(([name, answer]) => [name, once(name, answer)]))
}
