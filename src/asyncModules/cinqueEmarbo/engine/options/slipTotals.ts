/*
 * Derives the plays, the limit of subscriptions, the prices and the wins from the options record
 * and writes them back to it. updateTotals keeps a fixed order: count the plays, check the limit,
 * price one draw, then multiply by subscriptions and multiples. Over the limit of a mode that has
 * a message, the player is told and the total becomes 0. The play mode, which also shapes the
 * request, picks the limit.
 */
import { showMessage } from '@/core/messageRequests'
import { ZEVO_MESSAGES } from '@/core/messages'
import { PUBLIC_EVENTS_ZEVO } from '@/core/events/publicEvents'
import { isSystem, type PlayMode } from '@/services/games/dorabella/giocata'
import { numeroCinquineOf, winEuro } from '@/services/games/dorabella/postLogOnParameters'
import type { OptionsRecord } from './optionsRecord'

/** One combination has no message: it has the highest limit, and every request is cut to that. */
const SUBSCRIPTION_LIMITS = {
  CLASSICA: { most: 'maxSubscriptionClassic', message: undefined },
  PLURIMA: { most: 'maxSubscriptionPlurime', message: 'ERRORE_MAX_ABBONAMENTI_PLURIME' },
  SISTEMA_INTEGRALE: {
    most: 'maxSubscriptionIntegrali',
    message: 'ERRORE_MAX_ABBONAMENTI_INTEGRALI',
  },
  SISTEMA_RIDOTTO: { most: 'maxSubscriptionRidotto', message: 'ERRORE_MAX_ABBONAMENTI_RIDOTTO' },
} as const satisfies Record<PlayMode, { most: keyof OptionsRecord; message: string | undefined }>

const SYSTEM_TABLES = {
  SISTEMA_INTEGRALE: 'numberCombinationIntegral',
  SISTEMA_RIDOTTO: 'numberCombinationRidotto',
} as const

/**
 * Outside the systems the complete combinations decide, not the kind: none or one plays as
 * CLASSICA, two or more as PLURIMA.
 */
export function playMode({ typeCard, slotsNumbers }: OptionsRecord): PlayMode {
  if (isSystem(typeCard)) return typeCard
  return slotsNumbers.length > 1 ? 'PLURIMA' : 'CLASSICA'
}

/** Renews all that follows from the slip, and tells the player of too many subscriptions. */
export function updateTotals(options: OptionsRecord): void {
  const { amount, SubscriptionSelected, MultipleSelected } = options
  const playCount = countPlays(options)
  // The check stands first so that it runs, and renews maxSubscription, even when the slip is
  // empty.
  const isValid = checkSubscriptions(options) && amount > 0 && playCount > 0

  // Must be stored before the Rodaz is counted, because countRodazPlays reads it for a system.
  options.numberCombinations = playCount
  options.totalCombinationsAmount = amount * playCount
  // At the stake of the play, not at `amountMinExtra`: Rodaz doubles a play's price.
  options.totalExtraAmount = isValid ? amount * countRodazPlays(options) : 0
  // Three plays at 150 cents, two of them with Rodaz, give 450 + 300 = 750 for one draw; 3
  // subscriptions and 2 multiples make 4500.
  const drawCents = isValid ? options.totalCombinationsAmount + options.totalExtraAmount : 0
  options.totalAmount = drawCents * SubscriptionSelected * MultipleSelected
  updateWins(options)
}

function countPlays(options: OptionsRecord): number {
  const { typeCard, slotsNumbers } = options
  const [first] = slotsNumbers
  if (!isSystem(typeCard) || !first) return slotsNumbers.length
  return numeroCinquineOf(options[SYSTEM_TABLES[typeCard]], first.length)
}

/** The Rodaz of a system covers every play that it generates. */
function countRodazPlays({ typeCard, slotsExtra, numberCombinations }: OptionsRecord): number {
  const slotCount = slotsExtra.filter(({ extra }) => extra).length
  return isSystem(typeCard) && slotCount > 0 ? numberCombinations : slotCount
}

function checkSubscriptions(options: OptionsRecord): boolean {
  const { most, message } = SUBSCRIPTION_LIMITS[playMode(options)]
  options.maxSubscription = options[most]
  if (!message || options.SubscriptionSelected <= options[most]) return true

  // The count itself is not cut here: the message's button carries the event, and the false
  // returned sets the total to 0.
  const action = PUBLIC_EVENTS_ZEVO.CINQUE_E_MARBO.viewEmit_5emarbo_callBack_max_subscription
  showMessage(ZEVO_MESSAGES.CINQUEEMARBO[message], {
    buttons: [{ properties: 'OK', action }],
    values: [options[most], options[most]],
  })
  return false
}

function updateWins(options: OptionsRecord): void {
  const { importoVincita, importoVincitaOvertime } = options.gamesParameters ?? {}
  // Without a complete combination the count is 0; otherwise the length of the first one picks the
  // wins.
  const numberCount = options.slotsNumbers[0]?.length ?? 0
  options.minWinningsAmount = winEuro(importoVincita, numberCount, 2)
  options.maxWinningsAmount = winEuro(importoVincita, numberCount, 5)
  options.minWinningsExtraAmount = winEuro(importoVincitaOvertime, numberCount, 2)
  options.maxWinningsExtraAmount = winEuro(importoVincitaOvertime, numberCount, 5)
}
