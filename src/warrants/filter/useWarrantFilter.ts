import { ref, shallowRef, toRaw, type Ref } from 'vue'
import type { WarrantFilter } from '../../net/records/warrantRow'
import { takePreset } from '../underlying'
import { useWayBack } from '../useWayBack'
import { emptyForm, toWarrantFilter, type FilterForm } from './warrantFilter'

/** What is set beside a list of warrants, and what the list shows: the same once the user has pressed OK. */
export function useWarrantFilter() {
  const left = useWayBack(() => ({ form: toRaw(form.value), params: params.value }))
  const form: Ref<FilterForm> = ref(left?.form ?? { ...emptyForm(), ...takePreset() })
  const params: Ref<WarrantFilter> = shallowRef(left?.params ?? toWarrantFilter(form.value))
  return { form, params }
}
