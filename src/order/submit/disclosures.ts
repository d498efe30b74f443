import { $bus } from '../../core/session/bus'
import { makeI18n } from '../../core/texts/texts'
import { tradeApi } from '../../net/trade/tradeApi'
import { initUserInfoByToken } from '../../net/user/userInfo'
import { $confirm } from '../../ui/dialogs/messageBox'
import { openPhoneDialog } from '../../ui/phonePages/openPhoneDialog'

const t = makeI18n({
  greyTitle: ['暗盘交易风险披露', '暗盤交易風險披露', 'Risk Disclosures Relating To Grey Market Trading'],
  grey: [
    (app: string) =>
      [
        '阁下已经清楚了解并同意承担新股暗盘交易的相关风险，包括（但不限于）以下：',
        '1. 新股有可能会被取消或延期上市;',
        '2. 暗盘的行情有可能与上市时的价格差异较大;',
        '3. 暗盘交易的流通性相比联交所正规市场时间较低，阁下的指示可能无法完全执行;',
        `4. ${app}不会对有关暗盘交易作出保证绝对成交。`,
        '',
        '阁下已阅读、充分理解及同意证券交易客户协议书中有关暗盘交易及场外交易的风险披露及条款。',
      ].join('\n'),
    (app: string) =>
      [
        '閣下已經清楚了解並同意承擔新股暗盤交易的相關風險，包括（但不限於）以下：',
        '1. 新股有可能會被取消或延期上市;',
        '2. 暗盤的報價有可能與上市時的價格差異較大;',
        '3. 暗盤交易的流通性相比聯交所正規市場時間較低，閣下的指示可能無法完全執行;',
        `4. ${app}不會對有關暗盤交易作出保證絕對成交。`,
        '',
        '閣下已閱讀、充分理解及同意證券交易客戶協議書中有關暗盤交易及場外交易的風險披露及條款。',
      ].join('\n'),
    (app: string) =>
      [
        'You have fully understood and agreed to bear the relevant risks associated with the grey market trading of new issue, including (but not limited to) the followings:',
        '1. New listing and issue may be cancelled or postponed;',
        '2. The market price of the grey market may be largely different from the price upon listing;',
        '3. The liquidity of the grey market is lower than that during regular market time of the Stock Exchange, and your orders may not be fully executed;',
        `4. ${app} will not guarantee the absolute execution of the grey market trades.`,
        '',
        'You have read, fully understood and agreed to the risk disclosures and terms relating to Over-the-counter Transactions and Grey Market Trading contained in the Client Agreement for Securities Trading.',
      ].join('\n'),
  ],
  nightTitle: ['风险确认', '風險確認', 'Risk Confirmation'],
  night: [
    '夜盘时段可能股价波动剧烈，部分股票流动性较差，此时段风险较大，请先完成风险披露后再交易',
    '夜盤時段可能股價波動劇烈，部分股票流動性較差，此時段風險較大，請先完成風險披露後再交易',
    'During the night trading period, stock prices may fluctuate violently, and some stocks may have poor liquidity. The risk during this period is relatively high. Please complete the risk disclosure before trading',
  ],
  complete: ['去完成', '去完成', 'To complete'],
  nightPage: ['美股夜盘交易风险披露', '美股夜盤交易風險披露', 'Risk Disclosure of US Stock Night Trading'],
})

/** Among the user's flags: he has accepted the risks of the grey market. */
const GREY_ACCEPTED = 32

/** Whether the user has accepted the risks of the grey market, now or before. Rejects if that can't be recorded. */
export async function acceptsGreyMarket(): Promise<boolean> {
  if ($bus.extendStatusBit & GREY_ACCEPTED) return true
  const text = t.grey($bus.brokerInfo?.appName ?? '--')
  const customClass = 'el-message-box-ex w-350 msg-left'
  const isAccepted = await $confirm(text, t.greyTitle, { customClass }).catch(() => false)
  if (!isAccepted) return false
  await tradeApi.hiddenRiskAutograph()
  await initUserInfoByToken()
  return true
}

/** Leads to the disclosure that night orders want. The user presses the button again after it. */
export async function discloseNightRisk() {
  const isWanted = await $confirm(t.night, t.nightTitle, { confirmButtonText: t.complete }).catch(() => false)
  if (!isWanted) return
  openPhoneDialog({
    title: t.nightPage,
    url: '/hqzx/market/risk-disclosure.html#/?type=1',
    onClose: () => void initUserInfoByToken(),
  })
}
