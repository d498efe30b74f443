import { $bus } from '../../core/session/bus'
import { makeI18n } from '../../core/texts/texts'
import { $confirm } from '../../ui/dialogs/messageBox'

const t = makeI18n({
  tips: ['提示', '提示', 'Tips'],
  lostOptionQuotes: [
    '因在其他终端使用导致当前无美股期权权限，请“重新获取”实时报价',
    '因在其他終端使用導致當前無美股期權權限，請「重新獲取」實時報價',
    "Due to usage on other terminals, there is currently no authorization for US stock options. Please 're obtain' real-time quotes",
  ],
  obtainAgain: ['重新获取', '重新獲取', 'Re obtain'],
})

/** Another device of the user's has his quotes of US options. */
export const hasLostOptionQuotes = () => !!$bus.usoQuoteLevelHighest && !$bus.usoQuoteLevel

/** Lets the user take them back. */
export const offerOptionQuotes = () =>
  $confirm(t.lostOptionQuotes, t.tips, { confirmButtonText: t.obtainAgain }).then(
    () => $bus.$emit('refreshQuote'),
    () => {},
  )
