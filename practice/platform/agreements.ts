import { inLanguage, type Call } from '../service'
import type { ObjectStore } from './objectStore'

/** Stores the text of the agreement that a call asks for, and returns its address. */
export function putAgreement(store: ObjectStore, bucket: string, call: Call): string {
  const code = String(call.params.serviceCode).replace(/\W/g, '')
  const title = `${inLanguage(['协议', '協議', 'Agreement'], call.headers)} ${code}`
  const text = `<!doctype html><meta charset="utf-8"><title>${title}</title><h1>${title}</h1>`
  return store.put(bucket, `/agreements/${code}.html`, 'text/html', text, call)
}
