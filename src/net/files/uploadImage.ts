import axios from 'axios'
import dayjs from 'dayjs'
import { $env } from '../../core/environment/env'
import { uuid } from '../../core/identifiers'
import { platform } from '../../core/platform/platform'
import { $t, type Text } from '../../core/texts/texts'
import type { ApiError } from '../http/httpClient'
import { objectUrl, uploadAuthorization } from '../records/objectStore'
import { tradeApi } from '../trade/tradeApi'

const FAILED: Text = [
  '图片上传失败，请稍后重试',
  '圖片上傳失敗，請稍後重試',
  'The picture could not be uploaded. Please try again later.',
]

/** Stores a picture where everyone can see it, and returns its address. */
export async function uploadImage(file: File): Promise<string> {
  const key = `/h5/${dayjs().format('YYYY-MM-DD')}/${uuid()}/${file.name}`
  const address = objectUrl({ origin: staticBucket(), key })
  const { tmpSecretId, tmpSecretKey, sessionToken } = await tradeApi.getCredApp({
    appIndentifier: $env.isPro ? 'PRO' : 'DEV',
  })
  try {
    await axios.put(address, file, {
      headers: {
        'Content-Type': file.type,
        Authorization: uploadAuthorization(key, { secretId: tmpSecretId, secretKey: tmpSecretKey }),
        ...(sessionToken && { 'x-cos-security-token': sessionToken }),
      },
      validateStatus: (status) => status === 200 || status === 206,
      onUploadProgress: ({ progress = 0 }) =>
        console.info(`上传进度 ${Math.round(progress * 10_000) / 100}%`),
    })
    return address
  } catch (error) {
    console.error('uploadImage', key, error)
    throw { msg: $t(FAILED) } satisfies ApiError
  }
}

function staticBucket(): string {
  const { secure, store } = platform.build.hosts
  return `${secure ? 'https' : 'http'}://${$env.BucketStatic}.cos.ap-hongkong.${store}`
}
