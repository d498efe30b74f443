/*
 * Writes the stocks of a group to a file and reads such files back into a group. An import narrows
 * the named ids step by step: to those new to the group, of a known market, known to the quote
 * service, allowed in the group, and within the room left. The watch list is changed once, at the
 * end, so an import that stops earlier leaves it as it was.
 */
import { $bus } from '../../core/session/bus'
import { selfStockDict } from '../../core/texts/quoteTexts'
import { idOf, parseStockIdStr } from '../../core/session/stockId'
import { useSelfStockStore, type SelfStockGroup } from '../../core/session/selfStock'
import { quoteApi } from '../../net/calls/quoteApi'
import { appendStocks, marketsOf, setSelfStock, tellFailedSave } from '../../selfstocks'
import { saveFile } from '../../ui/saveFile'
import { $message } from '../../ui/dialogs/toast'

const MOST_STOCKS = 200
const MARKETS = ['hk', 'us', 'sz', 'sh', 'usoption', 'sg']

/** Offers the stocks of a group as a file, one id a line. */
export function exportStocks({ gname, list }: SelfStockGroup) {
  if (!list.length) return $message(selfStockDict.nostocksinthisgroup)
  saveFile(`${gname}.csv`, list.map(idOf).join('\r\n'))
}

/** Adds the stocks that a file names to a group, as far as they exist and there is room. Rejects when nobody knows. */
export async function importStocks(text: string, { gid, list }: SelfStockGroup) {
  const named = new Set(
    text
      .split(/[\n,]/)
      .map((piece) => piece.trim())
      .filter(Boolean),
  )
  const held = new Set(list.map(idOf))
  const stocks = [...named]
    .filter((id) => !held.has(id))
    .map(parseStockIdStr)
    .filter(({ market }) => MARKETS.includes(market))
  if (!stocks.length) return $message(selfStockDict.Novalidstockuploading)
  // A single option without the right to its quotes stops the whole import, other stocks included.
  if (!$bus.usoQuoteLevel && stocks.some(({ market }) => market === 'usoption'))
    return $message(selfStockDict.noUSOptionRights)

  const { list: rows } = await quoteApi.quoteDetail({
    ids: stocks,
    props: ['type1', 'market', 'symbol'],
    level: 4,
  })
  const markets = marketsOf(gid)
  const { allStocks, selfDataMap } = useSelfStockStore()
  let room = MOST_STOCKS - allStocks.length
  // The order matters: `room--` runs just for stocks that the group may take and that are not
  // watched yet. With a room of 1 the first new stock passes (1 > 0) and the next does not (0 >
  // 0), while one already watched passes either way. A group without markets of its own takes any.
  const added = rows
    .filter(({ type1, market }) => type1 && (!markets.length || markets.includes(market)))
    .filter((stock) => selfDataMap[idOf(stock)] || room-- > 0)
  try {
    if (added.length) await setSelfStock(appendStocks(added, gid))
  } catch (error) {
    // Returning here keeps the message of success from following a failed save.
    return tellFailedSave(error)
  }
  const { stockUploadedSuccessfully, stockuploadfailed } = selfStockDict
  $message(`${added.length}${stockUploadedSuccessfully}${named.size - added.length}${stockuploadfailed}`)
}
