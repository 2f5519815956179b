import type { RouteLocationRaw } from 'vue-router'
import { DEPLOYMENT } from '@/core/configuration/deployment'
import { handingOver } from '@/router/routeMemory'

interface CodeTarget {
  to: RouteLocationRaw
  /** What the trace of the scan says of it. */
  type: 'BARCODE' | 'QRCODE'
  response: 'success-MARBO' | 'success-SCF'
}

/** The screen that checks a read code; undefined for a code that no ticket of ours bears. */
export function codeTarget(
  format: string,
  ticketId: string,
  footerBanner: unknown,
): CodeTarget | undefined {
  switch (format) {
    // A bar code doesn't tell its game: the player still has to.
    case 'CODE128':
    case 'ITF': {
      const memory = { type: 'BARCODE', ticketId, footerBanner } as const
      const to = handingOver({ name: 'verifyVZEVO' }, memory)
      return { to, type: 'BARCODE', response: 'success-MARBO' }
    }
    case 'QRCODE': {
      const memory = { type: 'QRCODE', ticketId } as const
      const to = ticketId.includes(DEPLOYMENT.nationalLotteryQrHost)
        ? handingOver({ name: 'NivarraVerify', query: { from: 'camera' } }, memory)
        : handingOver({ name: 'verifyVZEVODetails' }, memory)
      return { to, type: 'QRCODE', response: 'success-MARBO' }
    }
    // The service of the scratch tickets knows this code by the same word.
    case 'PDF417': {
      const to = handingOver({ name: 'verifyFS' }, { type: 'QRCODE', ticketId })
      return { to, type: 'QRCODE', response: 'success-SCF' }
    }
    default:
      return undefined
  }
}
