import { openAskedLink, openAskedSection, type PageAnswers } from './pageAnswers'
import { promptUpdate } from './pagePrompts'
import { pageCredentials } from './playerSession'
import type { useEmbeddedSection } from './useEmbeddedSection'

/** What both showcases of scratch tickets do for their pages; the login is each one's own. */
export function scratchAnswers({
  sendMessage,
  changeView,
  toggleFullScreen,
}: ReturnType<typeof useEmbeddedSection>) {
  return {
    'change-view': ({ url }) => changeView(url),
    fullscreenOpen: () => toggleFullScreen(true),
    fullscreenClose: () => toggleFullScreen(false),
    'OPEN-SECTION': openAskedSection,
    'OPEN-LINK-EXT': openAskedLink,
    updateApp: promptUpdate,
    'ASK-CREDENTIAL': () =>
      sendMessage({ action: 'SEND-CREDENTIAL', data: pageCredentials('SCF') }),
  } satisfies PageAnswers['action']
}
