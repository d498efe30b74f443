import { ecb } from '@noble/ciphers/aes.js'
import { utf8ToBytes } from '@noble/ciphers/utils.js'
import { fromBase64 } from '../../core/cipher'
import { platform } from '../../core/platform/platform'
import { configApi } from '../calls/configApi'
import {
  objectUrl,
  parseObjectUrl,
  signatureOf,
  type StoreCredentials,
  type StoredObject,
} from '../records/objectStore'
import { tradeApi } from '../trade/tradeApi'

/** Turns the address of a stored document into one that a browser may open. */
export async function getCosObjectUrl(url: string, sign = true): Promise<string | undefined> {
  if (!url) return undefined
  const object = parseObjectUrl(decodeURIComponent(url), platform.build.hosts.store)
  const address = objectUrl(object)
  return sign ? `${address}?${signatureOf(object, await fetchCredentials(object))}` : address
}

async function fetchCredentials({ bucket, region, key }: StoredObject): Promise<StoreCredentials> {
  const isPlatformBucket = /^web-(static-)?lumo/.test(bucket)
  const request = isPlatformBucket ? configApi.configGetFileCredApp : tradeApi.getFileCredApp
  return openCredentials(await request({ bucket, region, fileName: key }))
}

function openCredentials(answer: string): StoreCredentials {
  try {
    const sealed = JSON.parse(textOf(fromBase64(answer)))
    return {
      secretId: sealed.tmpSecretId,
      secretKey: decrypt(sealed.tmpSecretKey),
      securityToken: decrypt(sealed.sessionToken),
      expiredTime: sealed.expiredTime,
    }
  } catch (error) {
    console.log('解密失败')
    throw error
  }
}

function decrypt(base64: string): string {
  return textOf(ecb(utf8ToBytes(platform.build.credentialKey)).decrypt(fromBase64(base64)))
}

const textOf = (bytes: Uint8Array) => new TextDecoder().decode(bytes)
