/*
 * Holds the words of the drawing tools and of the question before all drawings are deleted, each
 * in simplified Chinese, traditional Chinese and English.
 */
import { makeI18n } from '../../core/texts/texts'

/**
 * The keys from segment to circle equal the tools' types, by which toolText looks them up.
 */
export const texts = makeI18n({
  select: ['选择', '選擇', 'Choose'],
  segment: ['线段', '線段', 'Line'],
  vertical: ['竖直线段', '豎直線段', 'Vertical line'],
  level: ['水平线段', '水平線段', 'Horizontal line'],
  arrow: ['箭头', '箭頭', 'Arrow'],
  up: ['上涨箭头', '上漲箭頭', 'Up arrow'],
  down: ['下跌箭头', '下跌箭頭', 'Down arrow'],
  triangle: ['三角形', '三角形', 'Triangle'],
  rect: ['矩形', '矩形', 'Rectangular'],
  circle: ['圆', '圓', 'Circle'],
  continue: ['连续画线', '連續畫線', 'Straight drawing'],
  clear: ['清除', '清除', 'Remove'],
  hide: ['隐藏', '隱藏', 'Hide'],
  show: ['显示', '顯示', 'Display'],
  lock: ['锁定', '鎖定', 'Lock'],
  unlock: ['解锁', '解鎖', 'Unlock'],
  confirmMsg: ['是否删除所有画线？', '是否刪除所有畫線？', 'Do you want to delete all underlined lines?'],
  confirmTitle: ['删除所有', '刪除所有', 'Delete All'],
  confirmButtonConfirm: ['确定', '確定', 'Confirm'],
  confirmButtonCancel: ['取消', '取消', 'Cancel'],
})
