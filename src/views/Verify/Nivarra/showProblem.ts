import { service } from '@/core/instanceServices'

export interface Problem {
  /** Tells two open dialogs apart. */
  name: string
  text: string
}

export const NO_ANSWER = 'Errore risposta servizio.'
export const NO_SERVICE = 'Servizio non raggiungibile.'

/** Settles once the player has closed it. */
export async function showProblem({ name, text }: Problem): Promise<void> {
  const buttons = [{ title: 'CHIUDI', action: 'CLOSE' }]
  await service('AppDialog').openDialog({ name, title: 'Attenzione', description: text, buttons })
}
