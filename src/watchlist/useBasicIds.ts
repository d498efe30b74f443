import { computed, type Ref } from 'vue'
import { idOf } from '../core/session/stockId'
import { useSelfStockStore } from '../core/session/selfStock'
import { findGroup } from '../selfstocks'

const HK_GROUP = 1
const COUNT = 20

/** Which of some stocks may have basic Hong Kong quotes: the first of the market's group, in whatever list. */
export function useBasicIds(ids: Readonly<Ref<string[]>>) {
  const store = useSelfStockStore()
  return computed(() => {
    const basic = findGroup(store.selfData, HK_GROUP)?.list.slice(0, COUNT).map(idOf)
    return ids.value.filter((id) => basic?.includes(id))
  })
}
