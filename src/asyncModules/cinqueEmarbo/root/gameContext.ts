/*
 * Binds the shared game context to Dorabella's root type, under the name `cinqueEmarbo`.
 */
import { gameContext } from '@/services/games/root/gameContext'
import type { DorabellaRoot } from './useDorabellaRoot'

export type { GameInputs } from '@/services/games/root/gameContext'

export const { gameRoot, useGame } = gameContext<DorabellaRoot>('cinqueEmarbo')
