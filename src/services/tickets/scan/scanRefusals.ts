interface ScanRefusal {
  text: string
  /** What else the scanner says. */
  advice?: string
  /** Nothing has failed: the player holds the wrong receipt, or the wrong side of it. */
  isHint?: boolean
  isInArchive?: boolean
  /** The archive doesn't take it, but it may have won. */
  isToBeChecked?: boolean
}

const SCAN_REFUSALS = {
  TIPOLOGIA_NON_GESTITA: {
    text: 'Questa tipologia di scontrino non può essere acquisita in app.',
    isHint: true,
  },
  BARCODE_NON_GESTITO: {
    text: 'Per scansionare la tua giocata inquadra il QRCODE presente sul fronte dello scontrino',
    isHint: true,
  },
  SCONTRINO_ESISTENTE: {
    text: 'Lo scontrino risulta già scansionato, trovi la tua giocata salvata in archivio.',
    isInArchive: true,
  },
  SCONTRINO_SCADUTO: {
    text: 'Lo scontrino è troppo vecchio per l’archivio.',
    advice: 'Potrebbe però aver vinto: controllalo in Verifica vincite.',
    isHint: true,
    isToBeChecked: true,
  },
  MEMORIA_PIENA: {
    text: 'Sul telefono non c’è più spazio per salvare lo scontrino. Libera un po’ di memoria e riprova.',
  },
} as const satisfies Record<string, ScanRefusal>

export type ScanRefusalWord = keyof typeof SCAN_REFUSALS

export const SERVICE_DOWN = 'Il servizio è momentaneamente non disponibile. Riprova più tardi'

/** Why a receipt was not saved. The word may stand in an address, so it can be any. */
export function findScanRefusal(word: string): ScanRefusal {
  return Object.hasOwn(SCAN_REFUSALS, word)
    ? SCAN_REFUSALS[word as ScanRefusalWord]
    : { text: SERVICE_DOWN }
}
