/*
 * Sets up tests around cards: sample plays, favourites in storage with the services that read
 * them, a recorder of bus events and a finder for buttons. `setUpCards` and `heard` put listeners
 * on the shared `BUS` and take them off through `onTestFinished`, so both must be called while a
 * test runs. Without that clean-up, the listeners would still hear the events of later tests.
 */
import { onTestFinished } from 'vitest'
import { reactive } from 'vue'
import { BUS, type ViewEvent } from '@/core/events/viewBus'
import { saveRequest } from '@/services/cart/favorites'
import { stubService } from '@/testing/stubService'

/**
 * The changes are spread last and so win over the defaults: `draw({ importoGong: 100 })` keeps
 * `numeroMultiple` at 1 and replaces only the 0 of `importoGong`.
 */
export const draw = (changes = {}) => ({
  selezionata: true,
  numeroMultiple: 1,
  numeroAbbonamenti: 1,
  importoOvertime: 0,
  importoGong: 0,
  ...changes,
})

export const DIECI = {
  numeri: [7, 12],
  importo: 100,
  estrazioni: { FREQUENTE: draw({ importoGong: 100 }) },
  numeroGong: 31,
  tipo: 'DIECIEMARBO',
}

export const MARBO = {
  numeri: [5, 17],
  ruote: ['BARI', 'NAPOLI'],
  sorti: [{ key: 'AMBO', value: 100 }],
  tipo: 'MARBO',
}

export const SYSTEM = {
  tipoModalita: 'SISTEMA_INTEGRALE',
  numeri: [1, 2, 3, 4, 5, 6],
  importo: 100,
  overtimeSelezionato: true,
  importoOvertime: 100,
  numeroCinquine: 6,
  tipo: 'CINQUEEMARBO',
}

/** The two lists with the real toggle behind them, and what the store knows of the games. */
export function setUpCards(favorites: readonly (object | string)[] = []) {
  // A string is stored as it stands, so a test can also put in text that is no valid card. The
  // whole list is then encoded once more, which leaves each card as JSON within JSON.
  const texts = favorites.map((card) => (typeof card === 'string' ? card : JSON.stringify(card)))
  localStorage.setItem('ZEVOMyCards', JSON.stringify(texts))
  BUS.on('SAVE_FAVORITE_CARD', saveRequest)
  // `off` gets the same function as `on`, for the handler is found by its identity.
  onTestFinished(() => void BUS.off('SAVE_FAVORITE_CARD', saveRequest))
  stubService('QRCODECARDS', reactive([]))
  return {
    favorites: stubService('LOCALCARDS', reactive(texts)),
    store: stubService(
      'StoreModel',
      reactive({
        orariEstrazioniDorabella: { prima: '13:00', seconda: '20:30' },
        dieciEmarbo: { gongStatus: true },
      }),
    ),
  }
}

/** The arguments of each such event, until the test ends. */
export function heard(event: ViewEvent): unknown[][] {
  // The caller gets this very array, so it goes on filling with one entry for each event emitted
  // after the call.
  const calls: unknown[][] = []
  const note = (...values: unknown[]) => void calls.push(values)
  BUS.on(event, note)
  onTestFinished(() => void BUS.off(event, note))
  return calls
}

/** Anywhere in the page, since sheets stand at its end. */
export function button(name: string): HTMLButtonElement | undefined {
  // The text counts only where `aria-label` is absent; an empty label does not fall back to it.
  // With several matches the first in page order is taken.
  return Array.from(document.querySelectorAll('button')).find(
    (one) => (one.getAttribute('aria-label') ?? one.textContent?.trim()) === name,
  )
}
