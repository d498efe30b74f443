import { SeriesFeed, type FeedOptions, type KlineCallback } from './seriesFeed'

const feeds = new Set<SeriesFeed>()

/** After a change of the user's quote levels. */
export function refreshAllKlineServices() {
  for (const feed of feeds) feed.renew()
}

/** Loads the series of one chart and keeps it up to date. Its maker destroys it. */
export class KlineService {
  private feed?: SeriesFeed

  constructor(private readonly options: { httpInterval?: number } = {}) {}

  /** Turns to another series. Without a stock id it only ends what ran. */
  start(stockId: string, callback: KlineCallback, options: FeedOptions): this {
    this.cancelSubscribe()
    if (!stockId) return this
    this.feed = new SeriesFeed(stockId, callback, options, this.options.httpInterval)
    feeds.add(this.feed)
    return this
  }

  reload() {
    this.feed?.renew()
  }

  cancelSubscribe() {
    if (!this.feed) return
    feeds.delete(this.feed)
    this.feed.end()
    this.feed = undefined
  }

  destroy() {
    this.cancelSubscribe()
  }
}
