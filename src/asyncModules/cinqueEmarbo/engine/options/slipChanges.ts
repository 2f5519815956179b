import { ZEVO_CONFIGURATIONS } from '@/core/configuration/configurations'
import type { PostLogOnParameters } from '@/services/games/dorabella/postLogOnParameters'
import {
  COUNT_TYPES,
  offersFirstDraw,
  type CountChange,
  type DrawChange,
  type OptionsRecord,
} from './optionsRecord'

/** What a saved card says of its draws. */
export interface SavedCounts {
  abbonamenti?: number
  multiple?: number
  tipoAbbonamento?: number
}

/** A limit that the answer does not name stays as it is: the pre-validation has the last word. */
export function takeParameters(options: OptionsRecord, parameters: PostLogOnParameters): void {
  options.gamesParameters = parameters
  takeLeastStakes(options)
  options.maxSubscriptionClassic =
    parameters.massimoNumeroAbbonamenti ?? options.maxSubscriptionClassic
  options.orariEstrazioni = parameters.orariEstrazioni ?? options.orariEstrazioni
  options.primaEstrazioneSelected &&= offersFirstDraw(options)

  for (const kind of parameters.parametriGiocoSistemiPlurime ?? []) {
    const { nomeSistema, valori, massimoNumeroAbbonamentiScontrinoUnico: most } = kind
    if (nomeSistema === 'SISTEMA_INTEGRALE') {
      options.maxSubscriptionIntegrali = most ?? options.maxSubscriptionIntegrali
      options.numberCombinationIntegral = valori
    } else if (nomeSistema === 'SISTEMA_RIDOTTO') {
      options.maxSubscriptionRidotto = most ?? options.maxSubscriptionRidotto
      options.numberCombinationRidotto = valori
    } else if (nomeSistema === 'PLURIMA') {
      options.maxSubscriptionPlurime = most ?? options.maxSubscriptionPlurime
    }
  }
}

export function emptySlip(options: OptionsRecord): void {
  takeLeastStakes(options)
  options.slotsNumbers = []
  options.slotsExtra = []
  options.SubscriptionSelected = 1
  options.MultipleSelected = 1
  options.propostaGiocataCard = null
  chooseDraws(options, { first: false, second: false })
}

/** Too many subscriptions are cut to the limit; too many multiples are ignored. */
export function changeCount(options: OptionsRecord, { type, value }: CountChange): void {
  if (value < 1) return
  if (type === COUNT_TYPES.MultipleSelected) {
    const most = options.gamesParameters?.massimoNumeroMultiple ?? Infinity
    if (value <= most) options.MultipleSelected = value
    return
  }
  options.SubscriptionSelected = Math.min(value, options.maxSubscription)
  const hasDraw = options.primaEstrazioneSelected || options.secondaEstrazioneSelected
  if (options.SubscriptionSelected > 1 && !hasDraw) chooseEveryDraw(options)
}

/** Both times together are two draws. */
export function changeDraw(options: OptionsRecord, { type, value }: DrawChange): void {
  chooseDraws(options, {
    first: type === 'PRIMA' ? value : options.primaEstrazioneSelected,
    second: type === 'SECONDA' ? value : options.secondaEstrazioneSelected,
  })
  if (options.SubscriptionSelected > 2) return
  const hasBoth = options.primaEstrazioneSelected && options.secondaEstrazioneSelected
  options.SubscriptionSelected = hasBoth ? 2 : 1
}

/** As they stand: the check that follows names a limit that they break. */
export function takeSavedCounts(options: OptionsRecord, card: SavedCounts): void {
  const { abbonamenti = 1, multiple = 1, tipoAbbonamento } = card
  options.SubscriptionSelected = abbonamenti
  options.MultipleSelected = multiple
  if (tipoAbbonamento === 1 || tipoAbbonamento === 2) {
    chooseDraws(options, { first: tipoAbbonamento === 1, second: tipoAbbonamento === 2 })
  } else if (tipoAbbonamento === 0 && abbonamenti > 1) {
    chooseEveryDraw(options)
  }
}

function takeLeastStakes(options: OptionsRecord): void {
  const least = options.gamesParameters?.parametriGioco
  options.amount = least?.minimoImportoCombinazione ?? ZEVO_CONFIGURATIONS.defaultAmountCinqueEmarbo
  options.amountMinExtra = least?.minimoImportoOvertimeCombinazione
}

/** Where the first draw is not offered, it is no tick at all that stands for every draw. */
function chooseEveryDraw(options: OptionsRecord): void {
  const isOffered = offersFirstDraw(options)
  chooseDraws(options, { first: isOffered, second: isOffered })
}

/** A draw that the screen does not show is never chosen: the player could not take it back. */
function chooseDraws(options: OptionsRecord, draws: { first: boolean; second: boolean }): void {
  options.primaEstrazioneSelected = draws.first && offersFirstDraw(options)
  options.secondaEstrazioneSelected = draws.second
}
