import { findService } from '@/core/instanceServices'
import { ZEVO_MESSAGES } from '@/core/messages'
import { fileSlip } from './fileSlip'
import { tellSurely } from './tellSurely'

/** The result screen stands, but the player is elsewhere. */
export function tellLatePurchase(): void {
  tellSurely({ message: ZEVO_MESSAGES.GIOCATA_EFFETTUATA })
}

/** Does for a slip whose screen has gone what the result screen would, and tells the player. */
export async function keepLatePurchase(slip?: Parameters<typeof fileSlip>[0]): Promise<void> {
  void findService('AuthService')?.getBill('ZEVO', { isCovered: false })
  // It may ask a question of its own, which would lie over the message.
  if (slip) await fileSlip(slip)
  tellLatePurchase()
}
