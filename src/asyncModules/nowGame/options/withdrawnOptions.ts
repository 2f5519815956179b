/*
 * Names the options a play uses that the game's parameters currently switch off, for showing to
 * the player. An empty list means that nothing stands in the way.
 */
import type { PostLogOnParameters } from '@/services/games/dieciEmarbo/postLogOnParameters'
import type { TenMarboPlay } from '@/services/proposals/proposalCard'

/** The options of a proposed play that the operator does not sell at the moment. */
export function withdrawnOptions(play: TenMarboPlay, parameters: PostLogOnParameters): string[] {
  const { numeroSpecialeAbilitato, doppioOroAbilitato } = parameters
  const { overtimeAbilitato, gongAbilitato } = parameters.parametriGiocoPerTipoGiocata.IMMEDIATA
  // Vudeva Riv includes Zevoro Rez, so a play with doppioOro needs both to be on sale and may
  // return both names.
  const options: [name: string, isPlayed: boolean, isSold?: boolean][] = [
    ['Zevoro Rez', play.numeroSpeciale || play.doppioOro, numeroSpecialeAbilitato],
    ['Vudeva Riv', play.doppioOro, doppioOroAbilitato],
    ['EXTRA', play.estrazioni.IMMEDIATA.importoOvertime > 0, overtimeAbilitato],
    ['Vure', Boolean(play.numeroGong), gongAbilitato],
  ]
  // A missing flag counts as sold; only false withdraws the option.
  return options
    .filter(([, isPlayed, isSold]) => isPlayed && isSold === false)
    .map(([name]) => name)
}
