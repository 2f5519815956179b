/*
 * Holds the changes that events and server answers make to the options, without pricing or
 * checking them; that is left to the caller. They write into the given record and into its own
 * wheels and bets, never replacing these. Some fields are derived from others: the wheel count
 * follows the chosen wheels, the enabled bets follow the count of numbers, and the permission for
 * Zevoro Rez follows numbers and stakes together. A function that changes a source therefore
 * refreshes what hangs on it, sources first.
 */
import { nomiMesi } from '@/core/utils/dates'
import type { ListedStake } from '@/services/games/marbo/giocata'
import type { PostLogOnParameters } from '@/services/games/marbo/postLogOnParameters'
import { GAME_EVENTS } from '../gameEvents'
import type { MarboPiuType } from '../marbopiu/marbopiuRecord'
import type { Choice, ChosenPlay } from '../numbers/numbersRecord'
import { clearStake, goesWithOro, isPlayed, isPositional, setStake } from './bets'
import { noChoices, type CountChange, type OptionsRecord, type StakeChange } from './optionsRecord'
import { findWheel, type Wheel } from './wheels'

const LEAST_NUMBERS_FOR_ORO = 2

/** Wheels and bets keep their records: the screens hold them. */
export function _resetAll_(options: OptionsRecord): void {
  // The fresh choices contain no wheels, bets, maxima or promotions, so those of the server's
  // answer survive a reset.
  Object.assign(options, noChoices())
  _resetRuote_(options)
  _resetValueSorti_(options)
}

function _resetRuote_(options: OptionsRecord): void {
  for (const wheel of options.ruote) wheel.selected = false
}

function _resetValueSorti_(options: OptionsRecord): void {
  for (const bet of options.sorti) {
    clearStake(bet)
    bet.enabled = false
  }
}

export function _postLogOn_(options: OptionsRecord, answer: PostLogOnParameters): void {
  options.maxMultiple = answer.massimoNumeroMultiple
  options.maxSubscription = answer.massimoNumeroAbbonamenti
  options.numeroOroAttivo = answer.oroAbilitato
  options.numeroOroAbilitato = answer.oroAbilitato
  options.concorsiMarbo = answer.concorsi ?? null

  const { ruotaDedadudoziInPromozione: wheel, moltiplicatoriSimboli: multipliers } = answer
  // The wheel, the symbols' multipliers and the promotions are replaced only when the answer
  // brings them. Otherwise the earlier ones stay.
  if (wheel) options.ruotaDedadudoziInPromozione = wheel
  if (multipliers) options.moltiplicatoriSimboli = multipliers
  if (answer.promozioniSimboliRuota) {
    // The month is lowered by one for the lookup, so 1 asks for index 0. A month without a name
    // becomes an empty text.
    options.promozioniSimboliRuota = answer.promozioniSimboliRuota.map(({ mese, ruota }) => ({
      mese: nomiMesi(mese - 1) ?? '',
      ruota,
    }))
  }
}

export function _setValueSortiMarboPiu_(options: OptionsRecord, type: MarboPiuType): void {
  const stakes: Partial<Record<string, { importo: number }>> = type.sorti
  // Bets that the type does not name get 0, so nothing of an earlier type remains. The type for 3
  // euro leaves 200 on Ambo and 100 on Terno.
  for (const bet of options.sorti) setStake(bet, stakes[bet.key]?.importo ?? 0)
}

/** Under a system each group is a play of its own, and the bets are laid on its numbers. */
export function takeChoice(options: OptionsRecord, choice: Choice): void {
  options.selectedNumbers = [...choice.selectedNumbers]
  options.sistemSelected = choice.sistemSelected
  // The groups are copied one by one as well. A copy of the outer list alone would still share
  // them with the choice.
  options.sistemNumberGroup = choice.sistemNumberGroup.map((group) => [...group])
  // Counts the numbers of the first group, not the heads. Without a system there is no group, and
  // the count of the choice itself is taken. The two calls below read this value, so it must be
  // set before them.
  options.valueNumbersSelected = choice.sistemNumberGroup[0]?.length ?? choice.numbersSelected
  _enabledSorti_(options)
  _setNumeroOroAbilitato_(options)
}

function _enabledSorti_(options: OptionsRecord): void {
  // Only the flag changes. The stake stays on a disabled bet and counts again when enough numbers
  // are back.
  for (const bet of options.sorti) bet.enabled = bet.valueEnabled <= options.valueNumbersSelected
}

export function _changeRuotaState_(options: OptionsRecord, { promoKey }: Wheel): void {
  // Only the key of the wheel that comes with the event is used. The switch is made on the
  // record's own wheel.
  const wheel = options.ruote.find((one) => one.promoKey === promoKey)
  if (wheel) wheel.selected = !wheel.selected
  countWheels(options)
}

export function _changeSorteValue_(options: OptionsRecord, { sorte, value }: StakeChange): void {
  const bet = options.sorti.find(({ key }) => key === sorte.key)
  if (bet) setStake(bet, value)
  // A stake alone can change the permission: one on Estratto takes it away, and 0 gives it back.
  _setNumeroOroAbilitato_(options)
}

/** A count above its maximum changes nothing, and neither does the text of an empty field. */
export function _changeMultipleSubscription_(options: OptionsRecord, change: CountChange): void {
  const count = Number(change.value)
  if (change.type === GAME_EVENTS.viewEmit_marbo_Change_Multiple) {
    // Comparing with NaN is always false, so a text such as '--' falls through here and in the
    // branch below.
    if (count <= options.maxMultiple) options.multipleSelected = count
  } else if (count <= options.maxSubscription) options.subscriptionSelected = count
}

export function _setOro_(options: OptionsRecord, isChosen: boolean): void {
  options.numeroOroSelected = isChosen
}

export function _setFavorite_(options: OptionsRecord, play: ChosenPlay): void {
  // Wheels are only switched on here, and listed stakes are only added. The slip must be reset
  // beforehand, or wheels and bets that the play does not name would stay on it.
  for (const wheel of options.ruote) {
    if (play.ruote.includes(wheel.name.toUpperCase())) wheel.selected = true
  }
  countWheels(options)

  if (play.giocataPromozionale) _setValueSortiMarboPiu_(options, play.giocataPromozionale)
  else takeListedStakes(options, play.poste)
  options.multipleSelected = play.multiple
  options.subscriptionSelected = play.abbonamenti

  // Comes last because the permission for Zevoro Rez is worked out from the stakes laid above.
  takeChoice(options, play.extra)
}

/** Each position keeps the stake that is listed for it, even where they differ. */
function takeListedStakes(options: OptionsRecord, stakes: readonly ListedStake[]): void {
  for (const bet of options.sorti) {
    for (const { key, value } of stakes) {
      if (key === bet.key) bet.value = value
      const position = isPositional(bet) && bet.sorti.find((one) => one.key === key)
      if (!position) continue
      Object.assign(position, { selected: true, value })
      // Ends up as the stake of the last listed position, while the sum covers them all: 50 on
      // position 1 and 100 on position 3 give a value of 100 and a sum of 150.
      bet.value = value
      bet.sumValues = bet.sorti.reduce((sum, one) => sum + one.value, 0)
    }
  }
}

function countWheels(options: OptionsRecord): void {
  options.numberRuoteSelected = options.ruote.filter(({ selected }) => selected).length
  // False as long as no wheel of the month is known or none bears its name.
  options.ruotaDedadudoziSelected =
    findWheel(options.ruote, options.ruotaDedadudoziInPromozione)?.selected === true
}

function _setNumeroOroAbilitato_(options: OptionsRecord): void {
  // Bets that are not played are left out of the test, and with none played it passes. Two numbers
  // without any stake therefore allow Zevoro Rez, provided that the server offers it.
  options.numeroOroAbilitato =
    options.numeroOroAttivo &&
    options.valueNumbersSelected >= LEAST_NUMBERS_FOR_ORO &&
    options.sorti.filter(isPlayed).every(goesWithOro)
}
