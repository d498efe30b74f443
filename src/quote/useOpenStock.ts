import { useRouter } from 'vue-router'
import { $bus } from '../core/session/bus'
import { idOf, type StockName } from '../core/session/stockId'

/** Leads from any screen to the page of a stock, also to the one that stands in the address already. */
export function useOpenStock() {
  const router = useRouter()
  return (stock: StockName | string) => {
    const id = typeof stock === 'string' ? stock : idOf(stock)
    const { name, params } = router.currentRoute.value
    if (name === 'optional' && params.id === id) $bus.$emit('force-update-optional', id)
    else void router.push({ name: 'optional', params: { id } })
  }
}
