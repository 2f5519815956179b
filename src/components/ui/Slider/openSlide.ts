/*
 * Turns a tapped slide into navigation. Configured slides carry an action, which runs as it is
 * unless it is an external link that needs the player's session; slides of a service carry a
 * button code that selects the way to open their cardurl. Nothing here returns a result: callers
 * see only the navigation, or a rejection when a retailer's page cannot be built.
 */
import { ACTION_TYPES } from '@/core/constants'
import { service } from '@/core/instanceServices'
import type { PlatformSession, Retailer } from '@/core/store'
import {
  runAfterUpdate,
  runConfiguredAction,
  type ConfiguredAction,
} from '@/services/navigation/configuredActions'
import { leaveShowcasePage } from '@/services/navigation/showcaseRequest'
import type { SliderItem } from './sliderItem'

const { OPENSECTION, OPENLINKEXT, OPENLINKINT } = ACTION_TYPES

/** Whose session a retailer's page opens with. */
interface Player {
  stateClient?: PlatformSession | null
  currentRetailer?: Retailer | null
}

/**
 * The player matters only for external links marked as logged; any other action runs without a
 * look at the session.
 */
export async function openConfiguredSlide(action: ConfiguredAction, player: Player): Promise<void> {
  if (action.type === OPENLINKEXT && action.logged) return openRetailerPage(action, player)
  runConfiguredAction(action, { query: action.queryParams, opensShowcases: true })
}

async function openRetailerPage({ target = '' }: ConfiguredAction, player: Player): Promise<void> {
  const { stateClient, currentRetailer } = player
  const template = currentRetailer?.generic_page_urls
  // Thrown inside an async function, so the caller gets a rejected promise; an empty template
  // counts as missing too.
  if (!stateClient || !template) throw new Error('the player has no retailer with such pages')
  // A function as replacement puts the target in literally; as a plain string, sequences such as
  // "$&" in it would be expanded. Other placeholders stay for AuthService.
  const address = template.replace('${page}', () => target)
  await service('AuthService').openRetailerPage(address, stateClient)
}

/** Opens what a slide of a slide service leads to. */
export function openServiceSlide({ button, cardurl, queryParams }: SliderItem): void {
  // A slide without a button gives undefined here and ends in the default case.
  switch (button?.data) {
    case 'section':
      return runAfterUpdate(OPENSECTION, { target: cardurl })
    case 'nivarra':
      return openSection(cardurl)
    case 'scf':
      leaveShowcasePage('vetrinaBigliettiSF', { url: cardurl })
      return openSection('vetrinaBigliettiSF')
    case 'scfonline':
      // The address is left under one name while the section opened next has another; the two must
      // not be merged as in the case above.
      leaveShowcasePage('vetrinaSF', { url: cardurl })
      return openSection('rivenditori_SCFOnline')
    case 'external':
      return runAfterUpdate(OPENLINKEXT, { link: cardurl, query: queryParams })
    case 'internal':
      return runAfterUpdate(OPENLINKINT, { link: cardurl, query: queryParams })
    default: // a slide that leads nowhere
  }
}

function openSection(target: string | undefined): void {
  service('ActionsService').execAction(OPENSECTION, { target })
}
