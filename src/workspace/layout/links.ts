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

/** An independent ticket keeps what is chosen in it to itself. Other independent panels tell those linked to all. */
export const isAlone = (panel: WorkspacePanel) => isTicket(panel) && panel.groupId === NO_GROUP

/** The panels that take over what is chosen in one of them. */
export function followersOf(panels: readonly WorkspacePanel[], chooser: WorkspacePanel) {
  const group = chooser.groupId === NO_GROUP ? ALL_GROUPS : chooser.groupId
  return panels.filter(
    (panel) => panel.domId === chooser.domId || (!isAlone(chooser) && isLinkedTo(group, panel)),
  )
}

export const stockOfGroup = (panels: WorkspacePanel[], groupId: number) =>
  panels.filter((panel) => panel.groupId === groupId).flatMap((panel) => stockOfPanel(panel) ?? [])[0]

/**
 * A panel takes the stock of the group that it joins. A group without one takes that of the panel. Alone it has none until
 * one is chosen in it; only a ticket keeps its own, as there may be an order, and brings that to no other.
 */
export function joinGroup(
  panels: WorkspacePanel[],
  panel: WorkspacePanel,
  groupId: number,
  stock = stockOfGroup(panels, groupId),
) {
  const brought = isAlone(panel) ? undefined : stockOfPanel(panel)
  panel.groupId = groupId
  if (isAlone(panel)) return
  if (groupId === NO_GROUP) putStock(panel, undefined)
  else if (stock) putStock(panel, stock)
  else if (brought) for (const follower of followersOf(panels, panel)) putStock(follower, brought)
}
