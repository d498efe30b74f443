import { h } from 'vue'
import { contentOf, type CellContent } from './column'
import type { TableBaseColumn } from './tableBaseColumn'

/** What the user can do in a cell. */
interface CellActions<Row> {
  press(button: string, row: Row): void
  minus(column: string, row: Row): void
  plus(column: string, row: Row): void
}

/** Who goes on clicking wants further steps; their pace is the table's. */
const stepButton = (className: string, onClick: () => void, content: string) =>
  h('button', { type: 'button', class: ['link at-once', className], onClick }, content)

export function cellContent<Row extends object>(
  column: TableBaseColumn<Row>,
  row: Row,
  index: number,
  actions: CellActions<Row>,
): CellContent {
  const { key, operateBtnList, canStep } = column
  if (operateBtnList)
    return operateBtnList(row).map((button) =>
      h(
        'button',
        {
          type: 'button',
          class: ['link', button.className],
          'data-once': '',
          onClick: () => actions.press(button.key, row),
        },
        button.btnName,
      ),
    )

  const content = contentOf(column, row, index)
  if (!canStep) return content
  // Numbers that can't be stepped keep their place below the others.
  const isSteady = !canStep(row)
  return h('span', { class: 'stepper' }, [
    isSteady ? '' : stepButton('minus', () => actions.minus(key, row), '−'),
    h('span', { class: 'value' }, content ?? ''),
    isSteady ? '' : stepButton('plus', () => actions.plus(key, row), '+'),
  ])
}
