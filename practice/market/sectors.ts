/*
 * Holds the fixed lists by which companies and funds are sorted into sectors, and makes a symbol
 * for a sector from its place in its list. The place is the only link between the two: no entry
 * stores its symbol, so an entry put in anywhere but at the end shifts the symbols of those after
 * it. The fund groups point into the industries by place too, from the first up to but not
 * including the last, and each begins where the one before ends, so that the 40 industries are
 * covered once. The third text of a name is the English one, by which companyKind knows the banks,
 * insurers and brokers.
 */
import type { Text } from '../../src/core/texts/texts'

/** Industries, each with the word that its companies add to their names. */
export const industries: { name: Text; word: Text }[] = [
  { name: ['互联网', '互聯網', 'Internet'], word: ['网络', '網絡', 'Online'] },
  { name: ['软件服务', '軟件服務', 'Software'], word: ['软件', '軟件', 'Software'] },
  { name: ['半导体', '半導體', 'Semiconductors'], word: ['微电子', '微電子', 'Microelectronics'] },
  { name: ['消费电子', '消費電子', 'Consumer Electronics'], word: ['电子', '電子', 'Electronics'] },
  { name: ['通信设备', '通信設備', 'Communications Equipment'], word: ['通信', '通信', 'Communications'] },
  { name: ['银行', '銀行', 'Banks'], word: ['银行', '銀行', 'Bank'] },
  { name: ['保险', '保險', 'Insurance'], word: ['保险', '保險', 'Insurance'] },
  { name: ['证券经纪', '證券經紀', 'Brokerage'], word: ['证券', '證券', 'Securities'] },
  { name: ['房地产开发', '房地產開發', 'Property Development'], word: ['置业', '置業', 'Properties'] },
  { name: ['物业管理', '物業管理', 'Property Management'], word: ['物业', '物業', 'Estate Services'] },
  { name: ['建筑', '建築', 'Construction'], word: ['建设', '建設', 'Construction'] },
  { name: ['汽车', '汽車', 'Automobiles'], word: ['汽车', '汽車', 'Motor'] },
  { name: ['汽车零部件', '汽車零部件', 'Auto Parts'], word: ['汽配', '汽配', 'Auto Parts'] },
  { name: ['电池', '電池', 'Batteries'], word: ['电池', '電池', 'Battery'] },
  { name: ['光伏', '光伏', 'Solar'], word: ['光能', '光能', 'Solar'] },
  { name: ['电力', '電力', 'Electric Power'], word: ['电力', '電力', 'Power'] },
  { name: ['燃气', '燃氣', 'Gas Utilities'], word: ['燃气', '燃氣', 'Gas'] },
  { name: ['石油天然气', '石油天然氣', 'Oil & Gas'], word: ['石油', '石油', 'Petroleum'] },
  { name: ['煤炭', '煤炭', 'Coal'], word: ['能源', '能源', 'Energy'] },
  { name: ['有色金属', '有色金屬', 'Non-Ferrous Metals'], word: ['矿业', '礦業', 'Mining'] },
  { name: ['钢铁', '鋼鐵', 'Steel'], word: ['钢铁', '鋼鐵', 'Steel'] },
  { name: ['化工', '化工', 'Chemicals'], word: ['化学', '化學', 'Chemical'] },
  { name: ['新材料', '新材料', 'Advanced Materials'], word: ['新材', '新材', 'Materials'] },
  { name: ['机械', '機械', 'Machinery'], word: ['机械', '機械', 'Machinery'] },
  { name: ['工业自动化', '工業自動化', 'Automation'], word: ['智造', '智造', 'Automation'] },
  { name: ['航运港口', '航運港口', 'Shipping & Ports'], word: ['航运', '航運', 'Shipping'] },
  { name: ['航空', '航空', 'Airlines'], word: ['航空', '航空', 'Airways'] },
  { name: ['物流', '物流', 'Logistics'], word: ['物流', '物流', 'Logistics'] },
  { name: ['生物科技', '生物科技', 'Biotechnology'], word: ['生物', '生物', 'Biotech'] },
  { name: ['制药', '製藥', 'Pharmaceuticals'], word: ['药业', '藥業', 'Pharma'] },
  { name: ['医疗器械', '醫療器械', 'Medical Devices'], word: ['医疗', '醫療', 'Medical'] },
  { name: ['食品', '食品', 'Food'], word: ['食品', '食品', 'Foods'] },
  { name: ['饮料', '飲料', 'Beverages'], word: ['饮料', '飲料', 'Beverages'] },
  { name: ['餐饮', '餐飲', 'Restaurants'], word: ['餐饮', '餐飲', 'Dining'] },
  { name: ['零售', '零售', 'Retail'], word: ['百货', '百貨', 'Stores'] },
  { name: ['服装', '服裝', 'Apparel'], word: ['服饰', '服飾', 'Apparel'] },
  { name: ['酒店旅游', '酒店旅遊', 'Hotels & Travel'], word: ['旅游', '旅遊', 'Travel'] },
  { name: ['教育', '教育', 'Education'], word: ['教育', '教育', 'Education'] },
  { name: ['传媒游戏', '傳媒遊戲', 'Media & Games'], word: ['互娱', '互娛', 'Entertainment'] },
  { name: ['农业', '農業', 'Agriculture'], word: ['农业', '農業', 'Agri'] },
]

/** Themes that gather mainland stocks across industries. */
export const concepts: Text[] = [
  ['人工智能', '人工智能', 'Artificial Intelligence'],
  ['大数据', '大數據', 'Big Data'],
  ['低空经济', '低空經濟', 'Low-Altitude Economy'],
  ['工业母机', '工業母機', 'Machine Tools'],
  ['国产芯片', '國產芯片', 'Domestic Chips'],
  ['机器人', '機器人', 'Robotics'],
  ['量子计算', '量子計算', 'Quantum Computing'],
  ['氢能源', '氫能源', 'Hydrogen'],
  ['数据中心', '數據中心', 'Data Centres'],
  ['数字货币', '數字貨幣', 'Digital Currency'],
  ['碳中和', '碳中和', 'Carbon Neutrality'],
  ['特高压', '特高壓', 'Ultra-High Voltage'],
  ['卫星导航', '衛星導航', 'Satellite Navigation'],
  ['无人驾驶', '無人駕駛', 'Autonomous Driving'],
  ['物联网', '物聯網', 'Internet of Things'],
  ['乡村振兴', '鄉村振興', 'Rural Revival'],
  ['养老产业', '養老產業', 'Elderly Care'],
  ['云计算', '雲計算', 'Cloud Computing'],
  ['智能家居', '智能家居', 'Smart Home'],
  ['中药', '中藥', 'Chinese Medicine'],
]

/** The groups in which US funds are offered, each of some neighbours among the industries. */
export const fundGroups: { name: Text; from: number; to: number }[] = [
  { name: ['科技', '科技', 'Technology'], from: 0, to: 5 },
  { name: ['金融地产', '金融地產', 'Finance & Property'], from: 5, to: 11 },
  { name: ['交通', '交通', 'Transport'], from: 11, to: 14 },
  { name: ['能源材料', '能源材料', 'Energy & Materials'], from: 14, to: 23 },
  { name: ['工业', '工業', 'Industry'], from: 23, to: 28 },
  { name: ['医疗', '醫療', 'Health'], from: 28, to: 31 },
  { name: ['消费', '消費', 'Consumer'], from: 31, to: 40 },
]

/** Symbols of the sectors, by their place in the lists above. An industry has the same one in every market. */
export const industrySymbol = (which: number) => `BK${1001 + which}`
/**
 * Counts from 2001, so that themes and industries share the letters BK and still never meet: the
 * 40 industries take BK1001 to BK1040, the 20 themes BK2001 to BK2020. Place 0 gives BK2001 and
 * place 19 gives BK2020. The two ranges would touch only with more than a thousand industries.
 * Nothing here checks the place, so one beyond the list gives a symbol that stands for no theme.
 */
export const conceptSymbol = (which: number) => `BK${2001 + which}`
/**
 * Counts from 1 without leading zeros: the seven groups are ETF1 to ETF7, and place 1, Finance &
 * Property, is ETF2. That group runs from 5 to 11, which means the industries at places 5 to 10,
 * with the symbols BK1006 to BK1011. A security made under such a symbol draws its seed from
 * market and symbol together, so a group that changes its place would get another seed as well.
 */
export const fundGroupSymbol = (which: number) => `ETF${1 + which}`
