import { nextTick } from 'vue'
import { ACTION_TYPES, isActionType, type ActionType } from '@/core/constants'
import { service } from '@/core/instanceServices'
import type { ActionData } from './ActionsService'
import { leaveShowcaseRequest } from './showcaseRequest'

/** What a configured banner, slide, button or link does when it is tapped. */
export interface ConfiguredAction {
  type?: string
  /** A deep-link key, the address of a page, or the showcase to open. */
  target?: string
  /** The scratch ticket that a showcase opens with. */
  idGioco?: number | string
  query?: Record<string, unknown>
  queryParams?: Record<string, unknown>
  /** The page belongs to the player's retailer and opens with the session. */
  logged?: boolean
  url?: string
  href?: string
}

/** What only some callers honour. */
interface ActionOptions {
  /** Values that a link carries on. */
  query?: Record<string, unknown>
  /** An action with a `url` opens it at once, whatever its type. */
  honoursUrl?: boolean
  opensShowcases?: boolean
}

const OPEN_SHOWCASE = 'OPENGAME-SCF'

/** Does what the operator configured; a failure is logged and the screen stays as it is. */
export function runConfiguredAction(
  action: ConfiguredAction | null | undefined,
  { query, honoursUrl, opensShowcases }: ActionOptions = {},
): void {
  if (!action) return
  const { type = '', target, url } = action
  try {
    if (honoursUrl && url) {
      if (isActionType(type)) service('ActionsService').execAction(type, { target, link: url })
    } else if (type === ACTION_TYPES.OPENSECTION) {
      runAfterUpdate(type, action)
    } else if (type === ACTION_TYPES.OPENLINKEXT) {
      runAfterUpdate(type, { link: target, target: 'external', query })
    } else if (type === ACTION_TYPES.OPENLINKINT) {
      runAfterUpdate(type, { link: target, target: 'internal', query })
    } else if (type === OPEN_SHOWCASE && opensShowcases) {
      leaveShowcaseRequest(
        target === 'vetrinaSF' ? target : 'vetrinaBigliettiSF',
        'idGioco' in action ? { type: 'OPEN-GAME', gioco: action.idGioco } : { type: 'OPEN-ALL' },
      )
      runAfterUpdate(ACTION_TYPES.OPENSECTION, action)
    }
  } catch (error) {
    reportFailure(error)
  }
}

/** Runs an action once the screen shows what the tap has changed. */
export function runAfterUpdate(type: ActionType, data: ActionData): void {
  nextTick(() => service('ActionsService').execAction(type, data)).catch(reportFailure)
}

function reportFailure(error: unknown): void {
  console.warn('The configured action failed', error)
}
