/*
 * Keeps objects in memory and serves them over HTTP, telling buckets apart by host name. Objects
 * come in through put, called by the server's own code, or through a signed PUT, and both end up
 * in the same map. A request passes the signature check before the map is touched, so a refused
 * caller cannot learn whether an object exists. The credentials it checks against are handed out
 * by the same instance, and everything is gone when the process ends.
 */
import type { FastifyInstance } from 'fastify'
import { hosts } from '../../settings/practice.json'
import { onThisPort, type Call } from '../service'
import { createStoreCredentials, isStatic } from './storeCredentials'

const LARGEST = 20 * 1024 * 1024

export type ObjectStore = ReturnType<typeof createObjectStore>

/** The object store, with a host name for each bucket. Anyone may read a static bucket; all else is signed. */
export function createObjectStore() {
  // The map's key is bucket and object key joined, as in web-static-x/h5/a.png. Keys have to begin
  // with a slash, because the path of a request does.
  const objects = new Map<string, { type: string; body: string | Buffer }>()
  const credentials = createStoreCredentials()

  return {
    credentials,

    /** Returns the address of the object. */
    put(bucket: string, key: string, type: string, body: string | Buffer, call: Call): string {
      objects.set(bucket + key, { type, body })
      return `http://${bucket}.cos.ap-hongkong.${onThisPort(hosts.store, call)}${key}`
    },

    async serve(server: FastifyInstance) {
      // Without this, Fastify would parse JSON and text bodies itself. An upload has to be stored
      // byte for byte, whatever its type.
      server.removeAllContentTypeParsers()
      server.addContentTypeParser('*', { parseAs: 'buffer', bodyLimit: LARGEST }, (_request, body, done) =>
        done(null, body),
      )
      server.route({
        method: ['GET', 'PUT'],
        url: '/*',
        constraints: { host: /\.cos\./ },
        handler(request, reply) {
          const { method, headers } = request
          const query = request.query as Record<string, string>
          // The first label of the host: web-static-x.cos.ap-hongkong.store.localhost gives
          // web-static-x.
          const [bucket = ''] = request.host.split('.')
          // The query goes first, as it may hold the signature. The rest is decoded because
          // clients sign the plain key: /a%20b.png is looked up as /a b.png.
          const key = decodeURIComponent(request.url.split('?')[0]!)

          // Only reading is open; a PUT to a static bucket still needs a signature.
          const isOpen = method === 'GET' && isStatic(bucket)
          const signature = query['q-ak']
            ? query
            : Object.fromEntries(new URLSearchParams(headers.authorization))
          const token = query['x-cos-security-token'] ?? headers['x-cos-security-token']
          if (!isOpen && !credentials.accept({ method, bucket, key, signature, token }))
            return reply.code(403).send('The signature is missing, wrong or too old.')

          if (method === 'PUT') {
            const type = headers['content-type'] ?? 'application/octet-stream'
            objects.set(bucket + key, { type, body: request.body as Buffer })
            return reply.send('')
          }
          const object = objects.get(bucket + key)
          return object ? reply.type(object.type).send(object.body) : reply.code(404).send('No such object.')
        },
      })
    },
  }
}
