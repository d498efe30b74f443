import { idOf, type StockName } from '../../core/stockId'
import { ALL_GROUPS, NO_GROUP, stockOfPanel, type WorkspacePanel } from './panel'

/** The id of its stock. Empty without one. */
export function shownIn(panel: WorkspacePanel | undefined): string {
  const stock = panel && stockOfPanel(panel)
  return stock ? idOf(stock) : ''
}

export function putStock({ options }: WorkspacePanel, stock: StockName | undefined) {
  options.stockMarket = stock?.market ?? ''
  options.stockSymbol = stock?.symbol ?? ''
}

/** The panels that take over what is chosen in one of them: itself, its group, and those linked to all. */
export const followersOf = (
  panels: WorkspacePanel[],
  { domId, groupId }: Pick<WorkspacePanel, 'domId' | 'groupId'>,
) =>
  panels.filter(
    (panel) =>
      panel.domId === domId ||
      panel.groupId === ALL_GROUPS ||
      (groupId !== NO_GROUP && panel.groupId === groupId),
  )

export const stockOfGroup = (panels: WorkspacePanel[], groupId: number) =>
  panels.filter((panel) => panel.groupId === groupId).flatMap((panel) => stockOfPanel(panel) ?? [])[0]

/** A panel takes the stock of the group that it joins. A group without one takes that of the panel. */
export function joinGroup(
  panels: WorkspacePanel[],
  panel: WorkspacePanel,
  groupId: number,
  stock = stockOfGroup(panels, groupId),
) {
  const brought = stockOfPanel(panel)
  panel.groupId = groupId
  if (groupId === NO_GROUP) putStock(panel, undefined)
  else if (stock) putStock(panel, stock)
  else if (brought) for (const follower of followersOf(panels, panel)) putStock(follower, brought)
}
