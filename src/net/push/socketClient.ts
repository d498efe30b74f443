import { socketCommand } from './frames'
import type { PushHandler, PushHub, Subscriber } from './pushHub'
import { windowPush } from './windowPush'

interface Options {
  onRenew?: Subscriber['onRenew']
  push?: PushHub
}

/** A subscriber on the window's push connection. Its maker destroys it. */
export class SocketClient implements Subscriber {
  readonly onPushMap = new Map<string, PushHandler>()
  readonly onRenew?: Subscriber['onRenew']
  private readonly push: PushHub

  constructor({ onRenew, push = windowPush }: Options = {}) {
    this.onRenew = onRenew
    this.push = push
    push.join(this)
  }

  /** While it is not, whoever shows something that is pushed asks for it now and then. */
  get isLive() {
    return this.push.isLive
  }

  subscribe(topics: string | string[], handler: PushHandler) {
    const asked = [topics].flat()
    const added = new Set(asked.filter((topic) => !this.push.isHeld(topic)))
    for (const topic of asked) this.onPushMap.set(topic, handler)
    this.push.send(socketCommand.subscribe, [...added])
  }

  cancelSubscribe(topics: string | string[]) {
    const dropped = [topics].flat().filter((topic) => this.onPushMap.delete(topic))
    this.push.send(
      socketCommand.cancel,
      dropped.filter((topic) => !this.push.isHeld(topic)),
    )
  }

  /** Holds these topics and no others from now on. */
  holdTopics(topics: string[], handler: PushHandler) {
    const wanted = new Set(topics)
    const held = [...this.onPushMap.keys()]
    this.subscribe(
      [...wanted].filter((topic) => !this.onPushMap.has(topic)),
      handler,
    )
    this.cancelSubscribe(held.filter((topic) => !wanted.has(topic)))
  }

  cancelAllSubscribe() {
    this.cancelSubscribe([...this.onPushMap.keys()])
  }

  destroy() {
    this.cancelAllSubscribe()
    this.push.leave(this)
  }
}
