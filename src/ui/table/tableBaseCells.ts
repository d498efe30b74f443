import { ElCheckbox } from 'element-plus'
import { h } from 'vue'
import { contentOf, type CellContent } from './column'
import type { TableBaseColumn } from './tableBaseColumn'

/** What the user can do in a cell. */
interface CellActions<Row> {
  operate(row: Row, index: number): void
  openMenu(row: Row, event: MouseEvent): void
  press(button: string, row: Row): void
  minus(column: string, row: Row): void
  plus(column: string, row: Row): void
}

const linkButton = (className: unknown, onClick: (event: MouseEvent) => void, content: CellContent) =>
  h('button', { type: 'button', class: ['link', className], 'data-once': '', onClick }, content ?? '')

/** Who goes on clicking wants further steps; their pace is the table's. */
const stepButton = (className: string, onClick: () => void, content: string) =>
  h('button', { type: 'button', class: ['link', className], onClick }, content)

/** Ticks one of several values, or a single flag. */
function tickBox<Row>(column: TableBaseColumn<Row>, value: unknown) {
  const { checkList } = column
  const isList = Array.isArray(checkList)
  return h(ElCheckbox, {
    modelValue: isList ? checkList.includes(value) : !!checkList,
    onChange(isTicked) {
      if (!isList) column.checkList = !!isTicked
      else column.checkList = isTicked ? [...checkList, value] : checkList.filter((one) => one !== value)
    },
  })
}

export function cellContent<Row extends object>(
  column: TableBaseColumn<Row>,
  row: Row,
  index: number,
  actions: CellActions<Row>,
): CellContent {
  const { key, btnArr, operateList, operateBtnList, tdOperateConfig } = column

  switch (key) {
    case 'operate':
      return linkButton('', () => actions.operate(row, index), btnArr?.(row, index))
    case 'operateList':
      if (!operateList?.(row).length) return ''
      return linkButton('in-use-only', (event) => actions.openMenu(row, event), btnArr?.(row, index))
    case 'operateBtnList':
      return (operateBtnList?.(row) ?? []).map((button) =>
        linkButton(button.className, () => actions.press(button.key, row), button.btnName),
      )
    case 'checkbox':
      return tickBox(column, column.value?.(row, index))
  }

  const content = contentOf(column, row, index)
  if (!tdOperateConfig) return content
  // Numbers that can't be stepped keep their place below the others.
  const isSteady = !tdOperateConfig.isShow(row)
  return h('span', { class: 'stepper' }, [
    isSteady ? '' : stepButton('minus', () => actions.minus(key, row), '−'),
    h('span', { class: 'value' }, content ?? ''),
    isSteady ? '' : stepButton('plus', () => actions.plus(key, row), '+'),
  ])
}
