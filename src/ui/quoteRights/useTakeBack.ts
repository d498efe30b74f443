import { ref } from 'vue'
import { changeQuoteRights } from '../../net/user/userInfo'

/** Takes the real-time quotes to this device. */
export function useTakeBack() {
  const isAsking = ref(false)

  async function takeBack() {
    if (isAsking.value) return
    isAsking.value = true
    await changeQuoteRights('quote-level-to-real-time', { activateToken: true })
    isAsking.value = false
  }

  return { isAsking, takeBack }
}
