import { ZEVO_CONFIGURATIONS, PARSER_CONFIGURATIONS } from './configuration/configurations'
import { ZEVO_SERVICES } from './endpoints'
import { http__Request } from './http/httpRequest'
import { Logger } from './Logger'
import { ZEVO_MESSAGES } from './messages'
import { PUBLIC_EVENTS_ZEVO } from './events/publicEvents'
import { ZEVO_STORE } from './store'
import { ZEVO_Utils } from './utils'

/**
 * Downloaded scripts and the developer's console know these by name; our own code imports them.
 * Only the stand-ins for the phone's plugins are put on the window besides.
 */
export function publishGlobals(): void {
  Object.assign(window, {
    Logger,
    ZEVO_STORE,
    http__Request,
    PUBLIC_EVENTS_ZEVO,
    ZEVO_CONFIGURATIONS,
    PARSER_CONFIGURATIONS,
    ZEVO_SERVICES,
    ZEVO_Utils,
    ZEVO_MESSAGES,
  })
}
