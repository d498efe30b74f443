import { reactive, ref } from 'vue'
import { failureText } from '../../net/httpClient'
import type { Contacts } from '../../net/trade/brokerInfoApi'
import { tradeApi } from '../../net/tradeApi'
import { $message } from '../../ui/toast'
import { frameTexts } from '../frameTexts'

const MOST_IMAGES = 5
const emptyForm = () => ({ filePath: [] as string[], phoneNumber: '', content: '', email: '' })

/** The user's feedback, kept until it is sent, and the broker's own contacts. */
export function useFeedback(finish: () => void) {
  const query = reactive(emptyForm())
  const contacts = ref<Contacts>()

  tradeApi.getAppSystemInfo<Contacts>({ serviceId: 'RedUr' }).then(
    (found) => (contacts.value = found),
    (error) => $message(failureText(error)),
  )

  function addImage(address: string) {
    if (query.filePath.length < MOST_IMAGES) query.filePath.push(address)
    else $message({ message: '最多提交五张图片', type: 'warning' })
  }

  async function submit() {
    try {
      await tradeApi.addFeedback({ ...query, filePath: [...query.filePath] })
      $message({ message: frameTexts.提交成功, type: 'success' })
      finish()
      Object.assign(query, emptyForm())
    } catch (error) {
      $message(failureText(error))
    }
  }

  return { query, contacts, addImage, submit }
}
