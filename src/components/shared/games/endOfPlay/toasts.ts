/*
 * Gives each toast code its Italian text and its look. Four presets hold the look and the icon,
 * and an entry spreads one of them and adds its own text.
 */
import type { IconName } from '@/components/ui/icons'
import type { ToastCode } from '@/services/games/toastCodes'

export interface Toast {
  text: string
  look: 'success' | 'info' | 'error'
  icon?: IconName
}

/**
 * The const assertion keeps 'success' and 'check' as literals; widened to string they would not
 * fit Toast.
 */
const SUCCESS = { look: 'success', icon: 'check' } as const
const INFO = { look: 'info', icon: 'check' } as const
const FAILURE = { look: 'error', icon: 'circle-alert' } as const
const REMINDER = { look: 'error' } as const

/**
 * The Record type makes a new ToastCode without an entry here a type error.
 */
export const list_msg: Record<ToastCode, Toast> = {
  CARD_SAVED: { ...SUCCESS, text: 'Schedina aggiunta alle preferite' },
  CARD_DELETED: { ...INFO, text: 'Schedina rimossa dalle preferite' },
  CARDS_FULL: { ...FAILURE, text: 'Limite di 10 schedine raggiunto' },
  ONLINE_SCAN_SAVED: { ...SUCCESS, text: 'Giocate salvate nella sezione Giocate online' },
  ONLINE_TICKETS_SCAN_SAVED: { ...SUCCESS, text: 'Scontrino salvato in Archivio Giocate' },
  ONLINE_TICKETS_SCAN_EXIST: { ...INFO, text: 'Scontrino già salvato in Archivio Giocate' },
  ONLINE_TICKETS_SCAN_ERROR: { ...FAILURE, text: 'Errore nel salvataggio scontrino' },
  SELECT_NUMBERS: { ...REMINDER, text: 'Seleziona da 1 a 10 numeri per proseguire' },
  SELECT_AMOUNT: { ...REMINDER, text: 'Seleziona un importo per confermare' },
  SELECT_GAME: { ...REMINDER, text: 'Seleziona un’estrazione per confermare' },
}
