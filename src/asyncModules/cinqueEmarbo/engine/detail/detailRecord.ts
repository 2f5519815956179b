import type {
  DorabellaCombinationsDetail,
  DorabellaSlipDetail,
} from '@/services/games/dorabella/boughtSlip'

export interface BoughtCard extends DorabellaSlipDetail {
  /** "DD/MM/YYYY ore HH:mm" */
  dataImp?: string
  /** "DD/MM/YYYY"; it comes with the combinations. */
  concorsoInizialeImp?: string
}

export interface DetailRecord {
  version: string
  /** The purchase result is open; `card` and `combinations` are there. */
  visible: boolean
  card: BoughtCard | null
  combinations: DorabellaCombinationsDetail | null
}

export function newDetailRecord(): DetailRecord {
  return { version: '2.0', visible: false, card: null, combinations: null }
}
