import { closeMessage } from '@/core/messageRequests'
import { BUS, type EmbeddedPageMessage } from '@/core/events/viewBus'
import { showcaseStartData } from './playerSession'
import type { EmbeddedSectionFrame } from './useEmbeddedSection'

type Answer = (message: EmbeddedPageMessage) => void
type NameField = 'type' | 'stato' | 'action'

/** What a section does with the messages of its page, by the field that names them. */
export type PageAnswers = { readonly [Field in NameField]?: Readonly<Record<string, Answer>> }

/** The first field of the table that the message has decides; a name without an answer is ignored. */
export function messageInput(answers: PageAnswers, message: EmbeddedPageMessage): void {
  const field = (Object.keys(answers) as NameField[]).find((name) => message[name])
  const name = field && message[field]
  const known = field && answers[field]
  if (name && known && Object.hasOwn(known, name)) known[name]?.(message)
}

/** How every showcase meets its page. */
export function startAnswers({ page, sendMessage }: EmbeddedSectionFrame) {
  return {
    LOADED() {
      page.endLoading()
      closeMessage()
    },
    READY: () => sendMessage({ type: 'init', data: showcaseStartData() }),
  }
}

/** The page asks for another section of the app, by its deep link. */
export function openAskedSection({ url }: EmbeddedPageMessage): void {
  if (url) BUS.emit('OPEN-DEEP-LINK', url)
}

/** The page sends the player to the phone's browser. */
export function openAskedLink({ url }: EmbeddedPageMessage): void {
  if (url) BUS.emit('LOAD-CONTENT', { link: url, target: 'external' })
}
