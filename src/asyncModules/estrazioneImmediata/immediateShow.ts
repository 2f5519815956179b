import type { DrawShowKey } from '@/components/shared/draws/show/drawShow'
import type { ImmediateDrawTicket } from '@/services/draws/immediate/immediateTicket'

/** By this the panes reach the show that they belong to. */
export const immediateShow: DrawShowKey<ImmediateDrawTicket> = Symbol('estrazioneImmediata')
