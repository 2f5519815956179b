import { ACTION_TYPES } from '@/core/constants'
import { service } from '@/core/instanceServices'
import { reportFailure } from './movementServices'

/** Opens the receipt of a movement outside the app. */
export function pdfDownload(address: string): void {
  if (!address) return
  try {
    const receipt = { target: 'external', link: address }
    service('ActionsService').execAction(ACTION_TYPES.OPENLINKEXT, receipt)
  } catch {
    reportFailure(505)
  }
}
