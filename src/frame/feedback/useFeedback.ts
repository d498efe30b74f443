import { computed, reactive, ref, shallowReactive } from 'vue'
import { failureText } from '../../net/http/httpClient'
import type { Contacts } from '../../net/trade/brokerInfoApi'
import { tradeApi } from '../../net/trade/tradeApi'
import { useAnswer } from '../../net/asking/useAnswer'
import { uploadImage } from '../../net/files/uploadImage'
import { $message } from '../../ui/dialogs/toast'
import { t } from './texts'

const MOST_IMAGES = 5
const emptyForm = () => ({ filePath: [] as string[], phoneNumber: '', content: '', email: '' })

/** The user's feedback, kept until it is sent, and the broker's own contacts. */
export function useFeedback(finish: () => void) {
  const query = reactive(emptyForm())
  const { answer: contacts } = useAnswer(
    () => 'RedUr',
    (serviceId) => tradeApi.getAppSystemInfo<Contacts>({ serviceId }),
  )

  /** Pictures on their way; each tells whether it has arrived. */
  const uploads = shallowReactive(new Set<Promise<boolean>>())
  const isSending = ref(false)

  async function upload(file: File) {
    try {
      const address = await uploadImage(file)
      if (query.filePath.length < MOST_IMAGES) query.filePath.push(address)
      else $message({ message: '最多提交五张图片', type: 'warning' })
      return true
    } catch (error) {
      $message(failureText(error))
      return false
    }
  }

  function addImage(file: File) {
    const arrival = upload(file)
    uploads.add(arrival)
    void arrival.then(() => uploads.delete(arrival))
  }

  /** With all its pictures, or not at all. */
  async function submit() {
    if (isSending.value) return
    isSending.value = true
    try {
      if ((await Promise.all(uploads)).includes(false)) return
      await tradeApi.addFeedback({ ...query, filePath: [...query.filePath] })
      $message({ message: t.提交成功, type: 'success' })
      finish()
      Object.assign(query, emptyForm())
    } catch (error) {
      $message(failureText(error))
    } finally {
      isSending.value = false
    }
  }

  return { query, contacts, addImage, isUploading: computed(() => uploads.size > 0), isSending, submit }
}
