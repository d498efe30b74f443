import { $bus } from '../../core/session/bus'
import { $env } from '../../core/environment/env'
import { $t } from '../../core/texts/texts'
import { getZvTradeSetting } from '../../trade'
import { askInDialog } from '../../ui/dialogs/askInDialog'
import type { Confirmation } from './confirmLines'
import { confirmStep, isConfirmed, type ConfirmedStep } from './confirmSettings'
import OrderConfirmDialog from './OrderConfirmDialog.vue'

interface Options {
  /** The setting by which the user does without this question. */
  key: ConfirmedStep
  confirmation: Confirmation
  isBuy?: boolean
  /** An order is amended. */
  updateOrder?: boolean
  confirmButtonText?: string
  /** Throws if the user has changed the order before it was known whether he wants this question. */
  checkOrder?: () => void
}

/** The user wants to be asked. The hosted edition has settings of its own for it. */
async function isAsked({ key, updateOrder }: Options): Promise<boolean> {
  if (!$env.isQuelvar) return isConfirmed(key)
  await getZvTradeSetting() // a page that the host has just opened knows no settings yet
  return !(updateOrder ? $bus.zvSettingAmendment : $bus.zvSettingOrders)
}

/** Resolves once the user has confirmed, or at once when he wants no question; rejects with "cancel". */
export async function openOrderConfirm(options: Options): Promise<void> {
  const isWanted = await isAsked(options)
  options.checkOrder?.()
  if (!isWanted) return
  const { key, confirmation, isBuy, confirmButtonText } = options
  const answer = await askInDialog<{ isConfirmed: boolean; isSkippedFromNow: boolean }>(OrderConfirmDialog, {
    confirmation,
    isBuy,
    confirmButtonText: confirmButtonText || $t(['确定', '確認', 'Confirm']),
    isKnown: key === 'submitOrderConfirm',
    canSkip: key === 'submitOrderConfirm' && !$env.isQuelvar,
  })
  if (answer.isSkippedFromNow) confirmStep(key, false)
  if (!answer.isConfirmed) throw new Error('cancel')
}
