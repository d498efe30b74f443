/*
 * Holds the words from which news builds its articles and announcements, each in simplified
 * Chinese, traditional Chinese and English, in this order. A story is picked by the seed of an
 * article, and its placeholders are filled in afterwards. A story that uses $2 needs hasPartner,
 * or the company would be named as its own partner. Nothing stores which entry an article got, so
 * changing these lists can change what existing ids tell.
 */
import type { Text } from '../../src/core/texts/texts'

/** $1 is the company, $2 another one of its industry, $3 a number. */
export const stories: { title: Text; text: Text; hasPartner?: boolean }[] = [
  {
    title: [
      '$1与$2签订三年供应协议',
      '$1與$2簽訂三年供應協議',
      '$1 and $2 sign a three-year supply agreement',
    ],
    text: [
      '双方表示，首批货品将于下季度交付，协议金额未有公布。',
      '雙方表示，首批貨品將於下季度交付，協議金額未有公佈。',
      'Both companies say that the first goods will be delivered next quarter. They did not disclose the amount.',
    ],
    hasPartner: true,
  },
  {
    title: [
      '$1拟在六个月内购回最多$3%股份',
      '$1擬在六個月內購回最多$3%股份',
      '$1 to buy back up to $3% of its shares within six months',
    ],
    text: [
      '购回所需资金来自公司的营运现金流，购回的股份将予注销。',
      '購回所需資金來自公司的營運現金流，購回的股份將予註銷。',
      'The money comes from the cash flow of its operations. The shares will be cancelled.',
    ],
  },
  {
    title: ['$1委任新任首席财务官', '$1委任新任首席財務官', '$1 appoints a new chief financial officer'],
    text: [
      '新任首席财务官将于下月履新，原任者将留任顾问至年底。',
      '新任首席財務官將於下月履新，原任者將留任顧問至年底。',
      'The new officer begins next month. The present one stays on as an adviser until the end of the year.',
    ],
  },
  {
    title: [
      '$1新厂区投产，产能提高$3%',
      '$1新廠區投產，產能提高$3%',
      '$1 opens a new site and raises its capacity by $3%',
    ],
    text: [
      '公司预计新厂区可于两年内达到设计产能。',
      '公司預計新廠區可於兩年內達到設計產能。',
      'The company expects the site to reach its full capacity within two years.',
    ],
  },
  {
    title: ['$1与$2合资成立研究中心', '$1與$2合資成立研究中心', '$1 and $2 found a research centre together'],
    text: [
      '两家公司各持一半权益，首批研究人员将于今年内到任。',
      '兩家公司各持一半權益，首批研究人員將於今年內到任。',
      'Each holds one half. The first researchers will start this year.',
    ],
    hasPartner: true,
  },
]

/**
 * List entries and the detail of an article both take their source from here.
 */
export const source: Text = ['模拟财经社', '模擬財經社', 'Practice Newswire']
/**
 * Follows the story as a paragraph of its own in the detail of an article; the flash news carries
 * the story's text without it.
 */
export const ending: Text = [
  '本文由模拟服务生成，文中公司与事件均属虚构。',
  '本文由模擬服務生成，文中公司與事件均屬虛構。',
  'The practice services have written this article. Its companies and events are invented.',
]

/** Types as the client filters them. */
export const papers: { type: number; title: Text }[] = [
  { type: 9, title: ['证券变动月报表', '證券變動月報表', 'Monthly return on movements in securities'] },
  { type: 4, title: ['股东大会通告', '股東大會通告', 'Notice of general meeting'] },
  { type: 2, title: ['中期报告', '中期報告', 'Interim report'] },
  { type: 9, title: ['董事会会议日期', '董事會會議日期', 'Date of board meeting'] },
  { type: 3, title: ['业绩公告', '業績公告', 'Results announcement'] },
]
