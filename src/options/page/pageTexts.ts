import { makeI18n } from '../../core/texts/texts'

export const pageTexts = makeI18n({
  underlying: ['相关标的股', '相關標的股', 'Related Stock'],
  side: ['看涨/跌', '認購/沽', 'CALL/PUT'],
  money: ['价内/外', '價內/外', 'ITM/OTM'],
  inTheMoney: ['价内', '價內', 'ITM'],
  outOfTheMoney: ['价外', '價外', 'OTM'],
  rows: ['展示行数', '展示行數', 'Rows'],
  all: ['全部', '全部', 'all'],
  columns: ['列表设置', '列表設置', 'List Settings'],
  details: ['盘口', '盤口', 'Bid/Ask'],

  total: [
    (count: number) => `共有 ${count}张`,
    (count: number) => `共有 ${count}張`,
    (count: number) => `Total(${count})`,
  ],
  calls: [
    (count: number) => `CALL ${count}张`,
    (count: number) => `CALL ${count}張`,
    (count: number) => `CALL(${count})`,
  ],
  puts: [
    (count: number) => `PUT ${count}张`,
    (count: number) => `PUT ${count}張`,
    (count: number) => `PUT(${count})`,
  ],
})
