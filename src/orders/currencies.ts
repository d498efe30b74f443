import { makeI18n } from '../core/texts'

const names: Readonly<Record<string, string | undefined>> = makeI18n({
  HKD: ['港币', '港幣', 'HKD'],
  USD: ['美元', '美元', 'USD'],
  CNY: ['人民币', '人民幣', 'CNY'],
})

export const currencyName = (code: string | undefined) => names[code ?? ''] ?? (code || '--')
