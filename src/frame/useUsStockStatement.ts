import { computed, reactive, ref, watch } from 'vue'
import { $bus } from '../core/session/bus'
import { failureText } from '../net/http/httpClient'
import { tradeApi } from '../net/trade/tradeApi'
import type { JobStatus } from '../net/trade/userApi'
import { useAnswer } from '../net/asking/useAnswer'
import { $message } from '../ui/dialogs/toast'

/** Bit of `extendStatusBit` that tells that the statement has been made. */
const STATEMENT_MADE = 1 << 10

/**
 * The statement that US exchanges want from everyone who sees their quotes in real time. It is asked for when
 * the window learns that it is due; a user who puts it off is reminded by `usStockStatmentStatus`.
 */
export function useUsStockStatement() {
  const form = reactive({ jobStatus: undefined as number | undefined, companyName: '', position: '' })
  const isPrivateUse = ref(false)
  const isPending = ref(false)
  const { answer } = useAnswer(
    () => $bus.showUsStockStatementDialog || undefined,
    () => tradeApi.getOpenAccountJobStatus(),
  )
  /** They stay while the dialog fades away. */
  const jobStatusList = computed<JobStatus[]>((held = []) => answer.value ?? held)

  const isEmployed = computed(
    () => !!jobStatusList.value.find(({ jobStatus }) => jobStatus === form.jobStatus)?.isEmployed,
  )
  const isComplete = computed(
    () =>
      form.jobStatus !== undefined &&
      isPrivateUse.value &&
      (!isEmployed.value || (!!form.companyName && !!form.position)),
  )

  watch(
    () => $bus.isUserConfirmed && $bus.isUsRealTime && !$bus.skipUsStockMarketStatement,
    (isDue) => {
      $bus.usStockStatmentStatus = !isDue
      $bus.showUsStockStatementDialog = isDue
    },
    { immediate: true },
  )

  async function submit() {
    isPending.value = true
    try {
      const { jobStatus, companyName, position } = form
      const employer = isEmployed.value ? { companyName, position } : {}
      await tradeApi.saveCustUsStockMarketStatement({ jobStatus: jobStatus!, ...employer })
      $bus.extendStatusBit |= STATEMENT_MADE
    } catch (error) {
      $message(failureText(error))
    } finally {
      isPending.value = false
    }
  }

  return { form, isPrivateUse, isPending, jobStatusList, isEmployed, isComplete, submit }
}
