/*
 * Gives the shared game context Marbo's own root type and name.
 */
import { gameContext } from '@/services/games/root/gameContext'
import type { MarboRoot } from './useMarboRoot'

export type { GameInputs } from '@/services/games/root/gameContext'

export const { gameRoot, useGame } = gameContext<MarboRoot>('marbo')
