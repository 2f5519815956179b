import { shallowRef } from 'vue'
import { useDrawQuestion } from './useDrawQuestion'

/** What a screen has of something that it asks for. An empty answer is an answer. */
export type Loadable<Content> = 'awaited' | 'failed' | Content

export function isLoaded<Content>(content: Loadable<Content> | undefined): content is Content {
  return content !== undefined && content !== 'awaited' && content !== 'failed'
}

/** One place on a screen: only what was asked for last gets there, or its failure. */
export function useLoadable<Content>() {
  const { send } = useDrawQuestion()
  const content = shallowRef<Loadable<Content>>('awaited')
  let repeat = () => {}

  /** Under a loading cover. Until the answer comes, the place keeps what it has. */
  function load(request: () => Promise<Content>, tell?: (loaded: Content) => void) {
    repeat = () => load(request, tell)
    void send(
      request,
      (loaded) => {
        content.value = loaded
        tell?.(loaded)
      },
      (error) => {
        console.warn('[draws]', error)
        content.value = 'failed'
      },
    )
  }

  return { content, load, loadAgain: () => repeat() }
}
