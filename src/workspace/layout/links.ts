import { idOf, type StockName } from '../../core/session/stockId'
import { ALL_GROUPS, layerOf, NO_GROUP, stockOfPanel, type WorkspacePanel } from './panel'

/** The id of its stock. Empty without one. */
export function shownIn(panel: WorkspacePanel | undefined): string {
  const stock = panel && stockOfPanel(panel)
  return stock ? idOf(stock) : ''
}

export function putStock({ options }: WorkspacePanel, stock: StockName | undefined) {
  options.stockMarket = stock?.market ?? ''
  options.stockSymbol = stock?.symbol ?? ''
}

const isTicket = ({ moduleKey }: WorkspacePanel) => moduleKey === 'stock-trade'

/**
 * That which the user chose last lies above the others, also when he comes back to the tab, and comes first. The hot keys
 * mean this one.
 */
export const ticketsOf = (panels: readonly WorkspacePanel[]) =>
  panels.filter(isTicket).sort((one, other) => layerOf(other) - layerOf(one))

/** Whether a panel is linked to those of a group. Independent ones are a group as well, but share no stock. */
export const isLinkedTo = (group: number, { groupId }: WorkspacePanel) =>
  groupId === ALL_GROUPS || groupId === group

/** The panels that take over what is chosen in one of them. None follows an independent ticket. */
export const followersOf = (panels: readonly WorkspacePanel[], chooser: WorkspacePanel) =>
  panels.filter((panel) => {
    if (panel.domId === chooser.domId) return true
    if (chooser.groupId === NO_GROUP) return panel.groupId === ALL_GROUPS && !isTicket(chooser)
    return isLinkedTo(chooser.groupId, panel)
  })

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
