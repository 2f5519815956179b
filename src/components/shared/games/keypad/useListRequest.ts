import { readonly, ref, shallowReadonly, shallowRef } from 'vue'

/** A screen asks for a number of subscriptions or multiples. `Kind` names what it counts. */
export interface ListRequest<Kind extends string = string> {
  type: 'list'
  /** Comes back in the answer. */
  typeCallBack: Kind
  /** The game's word for subscriptions or for multiples. */
  text: string
  /** The count now; 1 is none. */
  value: number
  maxValue: number
}

export type ListAnswer<Kind extends string = string> = Pick<
  ListRequest<Kind>,
  'type' | 'typeCallBack' | 'value'
>

/** The request that a `ListSheet` shows. It is kept after the answer: the sheet still slides out. */
export function useListRequest<Kind extends string>(send: (answer: ListAnswer<Kind>) => void) {
  const request = shallowRef<ListRequest<Kind>>()
  const isOpen = ref(false)

  function open(next: ListRequest<Kind>) {
    request.value = next
    isOpen.value = true
  }

  function close() {
    isOpen.value = false
  }

  function answer(value: number) {
    if (!isOpen.value || !request.value) return
    close()
    send({ type: 'list', typeCallBack: request.value.typeCallBack, value })
  }

  return { request: shallowReadonly(request), isOpen: readonly(isOpen), open, answer, close }
}
