/*
 * Puts the steps of the game's sub-modules on its bus, each set made from the record it writes and
 * registered under its own log prefix. The Steps type joins the return types of the same
 * factories, so a step added to one of them appears there without further work. The records come
 * from the caller and are shared with it.
 */
import { registerModule } from '@/services/games/engine/moduleCommand'
import { confirmSteps } from './confirm/confirmSteps'
import { detailSteps } from './detail/detailSteps'
import { EBUS } from './gameEvents'
import { LOG } from './logPrefixes'
import { marbopiuSteps } from './marbopiu/marbopiuSteps'
import type { Records } from './model'
import { numbersSteps } from './numbers/numbersSteps'
import { optionsSteps } from './options/optionsSteps'
import { servePromotionFiles } from './service/promotionFiles'
import { serviceSteps } from './service/serviceSteps'
import type { StepName } from './stepNames'

/** Every step of the game by its name. */
export type Steps = ReturnType<typeof confirmSteps> &
  ReturnType<typeof detailSteps> &
  ReturnType<typeof marbopiuSteps> &
  ReturnType<typeof numbersSteps> &
  ReturnType<typeof optionsSteps> &
  ReturnType<typeof serviceSteps>

/** Each sub-module writes its own record, and is reached only through the game's bus. */
export function registerSteps(records: Records): void {
  // Takes two prefixes, because the post-logon step is named SERVICES and the others SERVICE. It
  // also gets the state record, from which the purchase steps learn whether the player is still in
  // the game.
  registerModule<StepName<'SERVICES' | 'SERVICE'>>(
    EBUS,
    LOG.services,
    serviceSteps(records.services, records.state),
  )
  // These files are asked for by an event with a callback and not by a step of a chain, so they
  // are registered apart.
  servePromotionFiles()
  registerModule<StepName<'MARBOPIU'>>(EBUS, LOG.marbopiu, marbopiuSteps(records.marbopiu))
  registerModule<StepName<'NUMBERS'>>(EBUS, LOG.numbers, numbersSteps(records.numbers))
  registerModule<StepName<'OPTIONS'>>(EBUS, LOG.options, optionsSteps(records.options))
  registerModule<StepName<'CONFIRM'>>(EBUS, LOG.confirm, confirmSteps(records.confirm))
  registerModule<StepName<'DETAIL'>>(EBUS, LOG.detail, detailSteps(records.detail))
}
