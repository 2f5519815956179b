import type { CardLine } from '@/components/shared/cards/renderers/cardLines'
import type { VerifiedDorabellaPlay } from '@/services/verification/receipt/receiptAnswer'

const KINDS = {
  CLASSICA: 'Giocata singola',
  PLURIMA: 'Giocata plurima',
  SISTEMA_INTEGRALE: 'Sistema integrale',
  SISTEMA_RIDOTTO: 'Sistema ridotto',
}

/** The combinations that are listed one by one; the other kinds of play have their numbers alone. */
export function listedCombinations({ tipoModalita, cinquine }: VerifiedDorabellaPlay) {
  const isListed = tipoModalita === 'PLURIMA' || tipoModalita === 'SISTEMA_RIDOTTO'
  return isListed ? (cinquine ?? []) : []
}

/** The lines under "Dettagli giocata". */
export function dorabellaDetails(
  { tipoModalita, scontrino }: VerifiedDorabellaPlay,
  pointOfSale: string | number | null | undefined,
): CardLine[] {
  return [
    { name: 'Tipo di gioco:', value: 'Dorabella' },
    { name: 'Tipologia giocata:', value: KINDS[tipoModalita] ?? '' },
    { name: 'ID scontrino:', value: scontrino },
    ...(pointOfSale ? [{ name: 'Ricevitoria:', value: String(pointOfSale) }] : []),
  ]
}
