import { $bus } from '../../core/session/bus'
import { $env } from '../../core/environment/env'
import { postToHostPage } from '../../core/platform/hostPage'
import { makeI18n } from '../../core/texts/texts'
import { $confirm } from '../../ui/dialogs/messageBox'
import { openPhoneDialog } from '../../ui/phonePages/openPhoneDialog'
import { $message } from '../../ui/dialogs/toast'

const t = makeI18n({
  virtualAssets: [
    '请注意虚拟资产相关交易存在风险。请先作答虚拟资产知识测验，并阅读、理解、同意与投资虚拟资产产品相关的风险披露声明。',
    '請注意虛擬資產相關交易存在風險。請先作答虛擬資產知識測驗，並閱讀、理解、同意與投資虛擬資產產品相關的風險披露聲明。',
    'Please note that there are risks associated with transactions related to virtual assets. Please take the virtual asset knowledge test first, and read, understand, and agree to the risk disclosure statement related to investing in virtual asset products.',
  ],
  answerQuestions: ['去答题', '去答題', 'Go answer the question'],
  knowledgeTest: ['知识测评', '知識測評', 'Knowledge Assessment'],
  professionalsOnly: [
    '您尚未完成专业投资者认证，暂时无法交易数字货币相关产品。',
    '您尚未完成專業投資者認證，暫時無法交易數字貨幣相關產品。',
    'You have not completed professional investor certification and are currently unable to trade digital currency related products.',
  ],
  authenticate: ['去认证', '去認證', 'Go for authentication'],
  professionals: ['专业投资者', '專業投資者', 'Professional investors'],
})

const NO_OPTION_RIGHT = 935024
const NO_KNOWLEDGE_TEST = 210002
const NOT_PROFESSIONAL = [210003, 210004, 210005]

/** Tells the user why the broker takes no order from him, and leads to where he can change that. */
export async function showRefusal(code: number, message: string) {
  if (code === NO_OPTION_RIGHT && $env.isQuelvar)
    return postToHostPage({ action: 'checkUSOPTradeRight', payload: { tradeId: $bus.zvTradeId } })
  if (code === NO_KNOWLEDGE_TEST)
    return lead(t.virtualAssets, t.answerQuestions, t.knowledgeTest, '/hqzx/market/knowledge-assessment.html')
  if (NOT_PROFESSIONAL.includes(code))
    return lead(
      t.professionalsOnly,
      t.authenticate,
      t.professionals,
      '/acct/professional-investor/profession.html',
    )
  $message(message)
}

async function lead(text: string, confirmButtonText: string, title: string, url: string) {
  const isWanted = await $confirm(text, '', { confirmButtonText }).catch(() => false)
  if (isWanted) openPhoneDialog({ title, url })
}
