import { setTimeout as wait } from 'node:timers/promises'
import type { FastifyReply, FastifyRequest } from 'fastify'
import type { Service } from './service'

/** What goes wrong, and where: at every address that begins with `path`; that of the push service is "/ws". */
interface Fault {
  path: string
  /**
   * stall: the answer comes after `ms`; the push service falls silent.
   * fail: an HTTP `status`, 502 by default.
   * code: the reply carries this `code` and `msg`; the push service refuses authentication with it.
   * drop: the connection is cut without an answer; open push connections are cut at once.
   * lose: the call is carried out, and then its answer is lost with the connection.
   * refuse: only for the push service: no new connections.
   */
  kind: 'stall' | 'fail' | 'code' | 'drop' | 'lose' | 'refuse'
  ms?: number
  status?: number
  code?: number
  msg?: string
  /** How often it happens. Without it: until the list is changed. */
  times?: number
}

export type Faults = ReturnType<typeof createFaults>

/** Faults on demand, for tests and for a developer who wants to see the client cope. */
export function createFaults() {
  let list: Fault[] = []
  const onDrop = new Set<() => void>()

  return {
    list: () => list,

    set(next: Fault[]) {
      list = next.filter(({ path, kind }) => path !== PUSH || kind !== 'drop')
      if (list.length < next.length) for (const drop of onDrop) drop()
    },

    /** The fault that meets a request, if any; at the push service one of the given kind. */
    meet(path: string, kind?: Fault['kind']): Fault | undefined {
      const fault = list.find((one) => path.startsWith(one.path) && (!kind || one.kind === kind))
      if (fault?.times !== undefined && --fault.times <= 0) list = list.filter((one) => one !== fault)
      return fault
    },

    /** The push service cuts its connections when asked to. */
    onDrop(listener: () => void) {
      onDrop.add(listener)
    },
  }
}

export const PUSH = '/ws'

/** Lets a request run into its fault. Without one it goes on. */
export async function meetFault(faults: Faults, request: FastifyRequest, reply: FastifyReply) {
  const [path = ''] = request.url.split('?')
  const fault = path.startsWith('/practice/') ? undefined : faults.meet(path)
  if (!fault) return
  if (fault.kind === 'stall') await wait(fault.ms ?? 60_000, undefined, { ref: false })
  if (fault.kind === 'fail') return reply.code(fault.status ?? 502).send()
  if (fault.kind === 'code') return reply.send({ code: fault.code, msg: fault.msg ?? '', data: null })
  if (fault.kind === 'drop') {
    reply.hijack()
    request.raw.socket.destroy() // the request itself is over once its body is read
  }
  if (fault.kind === 'lose') lostAnswers.add(request)
}

const lostAnswers = new WeakSet<FastifyRequest>()

/** Cuts the connection of a call whose answer is to be lost, before anything of it is sent. */
export async function loseAnswer(request: FastifyRequest) {
  if (lostAnswers.has(request)) request.raw.socket.destroy()
}

/** GET shows the faults, POST adds one, PUT replaces the list; an empty one makes all well. */
export const faultService = (faults: Faults): Service => ({
  'GET /practice/faults': () => faults.list(),
  'POST /practice/faults': ({ params }) => faults.set([...faults.list(), params as unknown as Fault]),
  'PUT /practice/faults': ({ params }) => faults.set((params.faults ?? []) as Fault[]),
})
