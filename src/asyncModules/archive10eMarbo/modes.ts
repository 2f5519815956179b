/*
 * Ties each tab of the archive to its label, requests and report keys, so that a screen holding a
 * Mode can look up the rest here.
 */
import {
  fetchFrequentDays,
  fetchFrequentDraws,
  fetchTiedDays,
  fetchTiedDraws,
} from '@/components/shared/draws/archive/archiveRequests'

/** What the two tabs show, ask for and report. */
export const MODES = {
  DIECIEMARBO: {
    label: '5 minuti',
    span: 'day',
    fetchDraws: fetchFrequentDraws,
    fetchDays: fetchFrequentDays,
    pageKey: 'ARCHIVIO_5_MINUTI',
    searchKey: 'ARCHIVIO_5_MINUTI_CERCA_ESTRAZIONE',
  },
  MARBO: {
    label: 'Legata al Marbo',
    span: 'month',
    fetchDraws: fetchTiedDraws,
    fetchDays: fetchTiedDays,
    pageKey: 'ARCHIVIO_ESTRAZIONI',
    searchKey: 'ARCHIVIO_CERCA_ESTRAZIONI',
  },
} as const

/**
 * Taken from the table, so a new entry widens the type by itself.
 */
export type Mode = keyof typeof MODES
