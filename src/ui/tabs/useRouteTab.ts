import { computed, ref } from 'vue'
import { useRouter } from 'vue-router'

/** The name of the page that shows. One that is chosen takes its place at once, though its files may still have to load. */
export function useRouteTab(shown: () => string) {
  const router = useRouter()
  const chosen = ref<string>()
  return computed({
    get: () => chosen.value ?? shown(),
    set(name) {
      chosen.value = name
      const end = () => {
        if (chosen.value === name) chosen.value = undefined
      }
      router.replace({ name }).then(end, end) // the router tells what has failed
    },
  })
}
