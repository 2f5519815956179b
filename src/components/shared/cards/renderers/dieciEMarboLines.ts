/*
 * Turns a priced 10eMarbo card into lines of name and value: one set for the stake and its
 * options, one for the draws. The price of the Vure is given separately, as a number. An option
 * may cost a different amount in each draw, so its price is averaged over the selected draws.
 */
import type { DieciEMarboDisplayCard } from '@/services/cart/cardAmounts'
import { SUMMARY_LABELS } from '@/services/games/drawTypes'
import { euroText, type CardLine } from './cardLines'

type Draws = DieciEMarboDisplayCard['estrazioni']

/** What one draw costs, option by option, without the Vure. */
export function stakeLines(card: DieciEMarboDisplayCard): CardLine[] {
  // Each gold option costs the stake once more: 100 cents with `doppioOro` give three lines of
  // 1,00 €.
  const stake = euroText(card.importo)
  const lines = [{ name: '10eMarbo base', value: stake }]
  if (card.numeroSpeciale || card.doppioOro) lines.push({ name: 'Zevoro Rez', value: stake })
  if (card.doppioOro) lines.push({ name: 'Vudeva Riv', value: stake })

  const rodazCents = getExtraBase(card.estrazioni)
  if (rodazCents !== undefined) lines.push({ name: 'Rodaz', value: euroText(rodazCents) })
  return lines
}

/**
 * A draw with neither subscription nor multiples keeps its line, with an empty value.
 */
export function drawLines(card: DieciEMarboDisplayCard): CardLine[] {
  return card.estrazioniImporti.map(({ key }) => {
    const counts = (entries: typeof card.estrazioniMultiple, unit: string) =>
      entries.filter((entry) => entry.key === key).map(({ value }) => `${value} ${unit}`)
    const value = [
      ...counts(card.estrazioniAbbonamenti, 'estrazioni'),
      ...counts(card.estrazioniMultiple, 'multiple'),
    ].join(', ')
    return { name: SUMMARY_LABELS[key], value }
  })
}

/** Undefined for a play without Vure. */
export function getGongBase(draws: Draws): number | undefined {
  return averageCents(draws, 'importoGong')
}

function getExtraBase(draws: Draws): number | undefined {
  // With 50 cents on the five-minute draw and none on a selected MARBO draw, this shows 50, not
  // the average of 25.
  return checkOldExtraVersion(draws)
    ? draws.FREQUENTE.importoOvertime
    : averageCents(draws, 'importoOvertime')
}

/** Older cards have the Rodaz on the five-minute draw alone. */
function checkOldExtraVersion({ FREQUENTE, MARBO, IMMEDIATA }: Draws): boolean {
  return (
    FREQUENTE.selezionata &&
    FREQUENTE.importoOvertime > 0 &&
    [MARBO, IMMEDIATA].some((draw) => draw.selezionata && !draw.importoOvertime)
  )
}

function averageCents(draws: Draws, option: 'importoOvertime' | 'importoGong') {
  const all = Object.values(draws)
  const selected = all.filter((draw) => draw.selezionata)
  // Undefined leaves the option out and avoids a division by zero; 100 and 200 cents on two
  // selected draws give 150.
  if (selected.length === 0 || !all.some((draw) => draw[option] > 0)) return undefined
  return selected.reduce((sum, draw) => sum + draw[option], 0) / selected.length
}
