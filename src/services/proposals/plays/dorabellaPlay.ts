/*
 * Turns the detail of a proposed play into the form that the game takes over. Members common to
 * the kinds are prepared first, then spread around those that the matching case reads for itself.
 */
import { optionalNumber, readNumber } from '@/core/draws/drawAnswers'
import { readPlayedNumbers, readRecords } from '@/services/games/answerMembers'
import type { ClassicProposal, PlurimaProposal, SystemProposal } from '../proposalCard'

/** As the game takes it over: a single play does not name its kind. */
export type DorabellaPlay =
  | Omit<ClassicProposal, 'saved' | 'tipoModalita'>
  | Omit<PlurimaProposal, 'saved'>
  | Omit<SystemProposal, 'saved'>

/** Undefined for a kind of play that the app does not know. */
export function dorabellaPlay(
  detail: Record<string, unknown>,
  totalAmount: number,
  { kind, stakeCents: importo }: { kind: unknown; stakeCents: number },
): DorabellaPlay | undefined {
  const counts = { multiple: 1, abbonamenti: optionalNumber(detail.numeroAbbonamenti) ?? 1 }
  const importoOvertime = optionalNumber(detail.costoOpzioneX) ?? 0
  // The price is kept even when the count is 0; only the flag tells whether it applies.
  const rodaz = { overtimeSelezionato: isChosen(detail.numeroOpzioniX), importoOvertime }
  const last = { tipo: 'CINQUEEMARBO', totalAmount } as const

  switch (kind) {
    case 'Semplice': {
      const numeri = readPlayedNumbers(detail, 'marcatureUnivoche')
      return { ...counts, giocate: [{ combinazione: 1, numeri, importo, ...rodaz }], ...last }
    }
    case 'Multi': {
      // Counts pair with panels by index. For [null, 1] only the second panel has the option;
      // without a list, each count is undefined and compares as not chosen.
      const rodazCounts: unknown[] = Array.isArray(detail.opzioniXpannelli)
        ? detail.opzioniXpannelli
        : []
      const cinquine = readRecords(detail, 'pannelli').map((panel, index) => ({
        posizione: index + 1,
        numeri: readPlayedNumbers(panel, 'marcature'),
        overtimeSelezionato: isChosen(rodazCounts[index]),
        importoOvertime,
      }))
      return { tipoModalita: 'PLURIMA', ...counts, cinquine, importo, importoOvertime, ...last }
    }
    // One set of numbers with one stake; how many combinations it makes is taken from the answer,
    // not worked out here.
    case 'Integrale':
      return {
        tipoModalita: 'SISTEMA_INTEGRALE',
        ...counts,
        numeri: readPlayedNumbers(detail, 'marcatureUnivoche'),
        importo,
        ...rodaz,
        numeroCinquine: readNumber(detail, 'numeroCombinazioni'),
        ...last,
      }
    default:
      return undefined
  }
}

/** A count of Rodaz draws. */
const isChosen = (count: unknown) => Number(count) > 0
