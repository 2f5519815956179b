import { ref, type Ref } from 'vue'

/** Until a ticket service has read its storage, its lists are empty for another reason. */
export function useLoaded(tickets: { loaded: Promise<void> } | undefined): Readonly<Ref<boolean>> {
  const isLoaded = ref(false)
  void tickets?.loaded.then(() => (isLoaded.value = true))
  return isLoaded
}
