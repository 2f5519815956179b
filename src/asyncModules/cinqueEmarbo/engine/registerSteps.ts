/*
 * Registers the steps of the six sub-modules under the game's EBUS, each with its log prefix and
 * the record that it works on. The step types are joined into one, so that a step's types can be
 * found by its name. Only the service steps get more than their own record: the state and the draw
 * times.
 */
import { registerModule } from '@/services/games/engine/moduleCommand'
import { confirmSteps } from './confirm/confirmSteps'
import { detailSteps } from './detail/detailSteps'
import { EBUS } from './gameEvents'
import { LOG } from './logPrefixes'
import type { Records } from './model'
import { numbersSteps } from './numbers/numbersSteps'
import { optionsSteps } from './options/optionsSteps'
import { remoteFavoriteSteps } from './remoteFavorite/remoteFavoriteSteps'
import { serviceSteps } from './service/serviceSteps'
import type { StepName } from './stepNames'

/** Every step of the game by its name. */
export type Steps = ReturnType<typeof confirmSteps> &
  ReturnType<typeof detailSteps> &
  ReturnType<typeof numbersSteps> &
  ReturnType<typeof optionsSteps> &
  ReturnType<typeof remoteFavoriteSteps> &
  ReturnType<typeof serviceSteps>

/** Each sub-module writes its own record, and is reached only through its steps. */
export function registerSteps(records: Records): void {
  // The draw times are passed as a function because takeParameters replaces the object; a value
  // read here would keep the first times.
  registerModule<StepName<'SERVICE'>>(
    EBUS,
    LOG.services,
    serviceSteps(records.services, records.state, () => records.options.orariEstrazioni),
  )
  registerModule<StepName<'NUMBERS'>>(EBUS, LOG.numbers, numbersSteps(records.numbers))
  registerModule<StepName<'OPTIONS'>>(EBUS, LOG.options, optionsSteps(records.options))
  registerModule<StepName<'CONFIRM'>>(EBUS, LOG.confirm, confirmSteps(records.confirm))
  registerModule<StepName<'DETAIL'>>(EBUS, LOG.detail, detailSteps(records.detail))
  registerModule<StepName<'REMOTE-FAVORITE'>>(
    EBUS,
    LOG.remoteFavorite,
    remoteFavoriteSteps(records.remoteFavorite),
  )
}
