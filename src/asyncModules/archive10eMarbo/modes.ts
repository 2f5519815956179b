/** What the two tabs show, ask for and report. */
export const MODES = {
  DIECIEMARBO: {
    label: '5 minuti',
    listRequest: { name: 'viewEmit_get10eMARBODaysExtraction', span: 'day' },
    daysRequest: 'viewEmit_get10eMARBONumbersProgressiveExtrations',
    pageKey: 'ARCHIVIO_5_MINUTI',
    searchKey: 'ARCHIVIO_5_MINUTI_CERCA_ESTRAZIONE',
  },
  MARBO: {
    label: 'Legata al Marbo',
    listRequest: { name: 'viewEmit_get10eMARBOMonthExtractions', span: 'month' },
    daysRequest: 'viewEmit_get10eMARBODaysMarboMothExtraction',
    pageKey: 'ARCHIVIO_ESTRAZIONI',
    searchKey: 'ARCHIVIO_CERCA_ESTRAZIONI',
  },
} as const

export type Mode = keyof typeof MODES
