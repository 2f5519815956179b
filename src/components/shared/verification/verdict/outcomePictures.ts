import attenzione from '@/assets/art/esito-attenzione.svg'
import attesa from '@/assets/art/esito-attesa.svg'
import ops from '@/assets/art/esito-ops.svg'
import perdente from '@/assets/art/esito-perdente.svg'

/** Drawings for whatever is no win: a loss, a draw to come, no outcome, a warning. */
export const OUTCOME_PICTURES = { perdente, attesa, ops, attenzione } as const

export type OutcomePicture = keyof typeof OUTCOME_PICTURES
