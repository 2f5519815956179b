import { service } from '@/core/instanceServices'
import { markPressed } from '@/services/AppDialog'

export interface Problem {
  /** Tells two open dialogs apart. */
  name: `nivarra-${string}`
  text: string
}

export const NO_ANSWER = 'Errore risposta servizio.'
export const NO_SERVICE = 'Servizio non raggiungibile.'

const CLOSE = { title: 'CHIUDI', action: 'CLOSE' }

/** Settles once the player has closed it. */
export async function showProblem({ name, text }: Problem): Promise<void> {
  await service('AppDialog').openDialog({
    name,
    title: 'Attenzione',
    description: text,
    buttons: [CLOSE],
  })
}

/** For a screen that is left: its problems must not lie over the next one. */
export function closeProblems(): void {
  for (const dialog of service('AppDialog').model) {
    if (!dialog.name.startsWith('nivarra-')) continue
    markPressed(dialog, CLOSE)
    dialog.handler(CLOSE, dialog)
  }
}
