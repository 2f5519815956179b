/*
 * Turns a proposal into the short Italian texts, option marks and logo shown for it. The functions
 * read the proposal they are given and keep no state, so they can be called in any order. The
 * card's `tipo`, and for Dorabella its `tipoModalita`, decides which fields exist and may be read.
 * The `satisfies` clauses make the compiler refuse a game or a mode that has no entry.
 */
import type { OptionMark } from '@/components/shared/games/OptionMarks.vue'
import type { LogoName } from '@/components/ui/logos'
import { DRAW_TYPES } from '@/services/games/drawTypes'
import type {
  DorabellaProposal,
  MarboProposal,
  ProposalCard,
  TenMarboProposal,
} from '@/services/proposals/proposalCard'

/** The logo and the colours of a card's game. */
export const GAMES = {
  MARBO: { logo: 'marbo', colours: 'is-marbo' },
  MARBOPIU: { logo: 'marbopiu', colours: 'is-marbo' },
  DIECIEMARBO: { logo: '10emarbo', colours: 'is-10emarbo' },
  CINQUEEMARBO: { logo: 'dorabella', colours: 'is-dorabella' },
} as const satisfies Record<ProposalCard['tipo'], { logo: LogoName; colours: string }>

const count = (number: number, one: string, several: string) =>
  `${number} ${number === 1 ? one : several}`

export function qtyNumeri(card: ProposalCard): string {
  if (card.tipo !== 'CINQUEEMARBO') return count(card.numeri.length, 'numero', 'numeri')
  switch (card.tipoModalita) {
    case 'CLASSICA':
      // Counts the numbers of the first play; a card without plays reads "0 numeri".
      return `${card.giocate[0]?.numeri.length ?? 0} numeri`
    case 'PLURIMA':
      return `${card.cinquine.length} giocate`
    case 'SISTEMA_INTEGRALE':
      return count(card.numeri.length, 'numero', 'numeri')
  }
}

export const qtyRuote = ({ ruote }: MarboProposal) => count(ruote.length, 'ruota', 'ruote')

/**
 * A sorte priced at 0 is not played: values of 100, 0 and 50 give "2 sorti".
 */
export function qtySorti({ sorti }: MarboProposal): string {
  return count(Object.values(sorti).filter(({ value }) => value > 0).length, 'sorte', 'sorti')
}

export const KINDS = {
  CLASSICA: 'Giocata singola',
  PLURIMA: 'Giocata plurima',
  SISTEMA_INTEGRALE: 'Sistema integrale',
} as const satisfies Record<DorabellaProposal['tipoModalita'], string>

const DRAWS = {
  FREQUENTE: 'Estr. 5 minuti',
  MARBO: 'Estr. Marbo',
  IMMEDIATA: 'Estr. immediata',
} as const

/**
 * The texts come in the order of DRAW_TYPES, whatever the order of the proposal's own keys.
 */
export function drawTexts({ estrazioni }: TenMarboProposal): string[] {
  return DRAW_TYPES.filter((type) => estrazioni[type].selezionata).map((type) => DRAWS[type])
}

/**
 * The double includes the single, so `doppioOro` gives both marks without a look at
 * `numeroSpeciale`.
 */
export function goldMarks({ numeroSpeciale, doppioOro }: TenMarboProposal): OptionMark[] {
  if (doppioOro) return ['oro', 'doppioOro']
  return numeroSpeciale ? ['oro'] : []
}

export function hasExtra({ estrazioni }: TenMarboProposal): boolean {
  return Object.values(estrazioni).some(({ importoOvertime }) => importoOvertime > 0)
}

/**
 * The order is fixed: the gold marks, then extra, then gong.
 */
export function tenMarboMarks(card: TenMarboProposal): OptionMark[] {
  const others = { extra: hasExtra(card), gong: card.numeroGong !== null }
  return [...goldMarks(card), ...(['extra', 'gong'] as const).filter((mark) => others[mark])]
}

/** The price of the Rodaz alone says nothing: the proposal names it for a play without it, too. */
export function hasRodaz(card: DorabellaProposal): boolean {
  const isPlayed = (play: { overtimeSelezionato: boolean; importoOvertime: number }) =>
    play.overtimeSelezionato && play.importoOvertime > 0
  if (card.tipoModalita === 'CLASSICA') return card.giocate.some(isPlayed)
  return card.tipoModalita === 'PLURIMA' ? card.cinquine.some(isPlayed) : isPlayed(card)
}
