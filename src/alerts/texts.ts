/*
 * Holds the words of the alert screens and builds the choices of frequency from them. Each entry
 * gives Simplified Chinese, Traditional Chinese and English, in that order. The words for
 * frequencies stay private to the module and leave it joined to their values.
 */
import { makeI18n } from '../core/texts/texts'
import { AlertFrequency } from '../net/records/alertRules'

export const priceAlertI18n = makeI18n({
  priceAlert: ['到价提醒', '到價提醒', 'Price Alert'],
  newAlert: ['新建提醒', '新建提醒', 'New remind'],
  myAlert: ['我的提醒', '我的提醒', 'My Alert'],

  remindersSet: ['已设置提醒', '已設置提醒', 'Reminders set'],
  addAlert: ['添加提醒', '添加提醒', 'Add Alert'],
  globalAlert: ['全局提醒', '全局提醒', 'Global remind'],
  all: ['全部', '全部', 'All'],
  hk: ['港股', '港股', 'HK Stock'],
  us: ['美股', '美股', 'US Stock'],
  hs: ['A股通', 'A股通', 'China Connect'],

  alertType: ['提醒类型', '提醒類型', 'Alert Type'],
  frequency: ['提醒频率', '提醒頻率', 'Frequency'],
  cancel: ['取消', '取消', 'Cancel'],
  ok: ['确定', '確定', 'OK'],
  edit: ['编辑', '編輯', 'Edit'],
  delete: ['删除', '刪除', 'Delete'],
  turnOn: ['开启', '開啟', 'Turn on'],
  turnOff: ['关闭', '關閉', 'Turn off'],

  noValue: ['请输入提醒值', '請輸入提醒值', 'Please enter the alert value'],
  setSuccessfully: ['设置提醒成功', '設置提醒成功', 'Alert is set successfully'],
  edited: ['修改成功', '修改成功', 'Edited successfully'],
  hasRemind: ['该提醒已存在', '該提醒已存在', 'The alert already exists'],
  confirmToDelete: ['确认删除?', '確認刪除?', 'Confirm to delete ?'],
  deleted: ['删除成功', '刪除成功', 'delete_success'],
  setSucc: ['设置成功', '設置成功', 'Set successfully'],
  setFail: ['设置失败', '設置失敗', 'Set failed'],
})

/**
 * Each name needs a partner ending in Detail, because the list below puts that key together from
 * the name.
 */
const frequencies = makeI18n({
  once: ['仅提醒一次', '僅提醒一次', 'Once only'],
  onceDetail: [
    '（仅第一次到价后提醒，后续无效）',
    '（僅第一次到價後提醒，後續無效）',
    '（Only one-time price alert）',
  ],
  daily: ['每日一次', '每日一次', 'Once a day'],
  dailyDetail: [
    '（每个交易日第一次到价提醒）',
    '（每個交易日第一次到價後提醒）',
    '（The first price alert on each trading day）',
  ],
  always: ['持续提醒', '持續提醒', 'Keep alerting'],
  alwaysDetail: ['（每次到价后提醒）', '（每次到價後提醒）', '（All-day price alert）'],
})

/**
 * For daily it joins AlertFrequency.daily, the label under daily and the text under dailyDetail.
 * The const assertion keeps the names literal, so a missing key fails type checking.
 */
export const frequencyList = (['once', 'daily', 'always'] as const).map((name) => ({
  value: AlertFrequency[name] as number,
  label: frequencies[name],
  detail: frequencies[`${name}Detail`],
}))
