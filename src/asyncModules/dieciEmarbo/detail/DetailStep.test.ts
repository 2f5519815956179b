/*
 * Checks the result of a purchase by buying a slip through the real steps and reading the page
 * that follows. The mix of draw types decides the subtitle and the buttons, and the countdown
 * decides whether the five-minute show can be opened. The last group converts a bought slip to the
 * immediate draw and walks back through the steps, to prove that nothing of the earlier result
 * lingers.
 */
import { describe, expect, it, vi } from 'vitest'
import { BUS } from '@/core/events/viewBus'
import type { DrawType } from '@/services/games/drawTypes'
import { button, press } from '@/testing/gameScreens'
import { ok, REFUSED, settle } from '@/testing/gameNetwork'
import { confirmSlip, MAY_3 } from '../engine/testing'
import { readLastNumbers } from '../numbers/storedNumbers'
import { boughtAnswers, openConfirm } from '../summary/testing'

const FIVE = 'Guarda l’estrazione 5 minuti'
const NOW = 'Guarda l’estrazione immediata'
const OFFER = 'Prova a far vincere'
const TOMORROW = ' Puoi controllare la tua estrazionedomani'

/**
 * The draw types shape the server's answers, so they must be given before the slip is confirmed
 * and bought.
 */
async function buy(...types: DrawType[]) {
  const steps = await openConfirm(boughtAnswers(types))
  await press('ONLINE')
  return steps
}

// The offer to convert needs a five-minute draw and no immediate one. A five-minute draw also
// silences the subtitle; without it, MARBO is announced before IMMEDIATA.
it.each<[DrawType[], string, string[]]>([
  [['IMMEDIATA'], ' Puoi controllare subito la tua estrazione', [NOW]],
  [['FREQUENTE'], '', [FIVE, OFFER]],
  [['MARBO'], TOMORROW, []],
  [['FREQUENTE', 'IMMEDIATA'], '', [FIVE, NOW]],
  [['FREQUENTE', 'MARBO'], '', [FIVE, OFFER]],
  [['MARBO', 'IMMEDIATA'], TOMORROW, [NOW]],
])('leads on from a slip for %j', async (types, subtitle, buttons) => {
  const { host } = await buy(...types)
  expect(host.get('.outcome').text()).toBe(`Giocata effettuata con successo!${subtitle}`)
  expect([FIVE, NOW, OFFER].filter(button)).toEqual(buttons)
})

it('offers the five-minute show only while the next draw is one of the slip’s', async () => {
  const { inputs } = await buy('FREQUENTE')
  // The values sit on both edges of the slip's draws: 99 is one too early, 100 and 102 are inside,
  // and 103 is one too late.
  for (const next of [99, 100, 102, 103]) {
    inputs.countDownModel.progressivoGiornaliero = next
    await settle()
    expect(button(FIVE)?.element.disabled, `draw ${next}`).toBe(next === 99 || next === 103)
  }
})

it.each([
  [false, [3, 7, 12]],
  [true, null],
])('shows and files a paid slip; storage full: %s', async (isFull, remembered) => {
  const { host, getBill, saveOnlineDetail } = await openConfirm(boughtAnswers(['MARBO']))
  if (isFull) {
    // Storing the numbers throws here, yet everything below must still hold; only the remembered
    // numbers are lost.
    vi.spyOn(localStorage, 'setItem').mockImplementation(() => {
      throw new DOMException('full', 'QuotaExceededError')
    })
  }
  await press('ONLINE')
  expect(host.get('.total').text()).toBe('Importo totale 6,5 €')
  expect(saveOnlineDetail.mock.calls).toMatchObject([
    [{ detail: { card: { idSchedina: '10E-1' } }, options: { concorsiMarbo: [{}] } }],
  ])
  expect(getBill).toHaveBeenCalledExactlyOnceWith('ZEVO')
  expect(readLastNumbers()).toEqual(remembered)
})

it('lists the receipts that count, once they have come', async () => {
  const { answers } = await buy('FREQUENTE')
  const panel = () => document.querySelector('.full-panel .ids')?.textContent
  await press('Maggiori dettagli', 'Scopri')
  expect(panel()).toBeUndefined()

  // Three states, each with its place as the receipt's text, so the panel shows which were kept:
  // the cancelled one, `[1]`, must be missing.
  const scontrini = ['EMESSA', 'ANNULLATA', 'PENDING'].map((stato, place) => ({
    stato,
    scontrino: `[${place}]`,
  }))
  answers.dettaglioScontrini = ok({
    idTransazione: 'T1',
    scontrini: { FREQUENTE: { dataRaccoltaFrequenteInizio: MAY_3, scontrini }, MARBO: [] },
  })
  await press('Scopri')
  expect(panel()).toBe('T15 minuti03/05/2024[0][2]')
  await press('Chiudi')
  expect(panel()).toBeUndefined()
  await settle(1300) // the exits take taps again
})

describe('the conversion to the immediate draw', () => {
  // Sends the menu's back event `count` times and notes the view after each, so the whole way back
  // can be compared, not just its end.
  async function stepsBack(game: { currentStateView: string }, count: number) {
    const steps = []
    for (let taken = 0; taken < count; taken += 1) {
      BUS.emit('MENU-BACK', 'dieciEmarbo')
      await settle(10)
      steps.push(game.currentStateView)
    }
    return steps
  }

  it('opens the confirm step, and the next result starts afresh', async () => {
    const { game, confirm, saveOnlineDetail } = await buy('FREQUENTE')
    await press('Cosa hai giocato', OFFER)
    await settle(200)
    expect(confirm.card?.giocate).toMatchObject([{ tipoGiocata: 'IMMEDIATA' }])
    await press('ONLINE')
    // The section was opened on the first result, so finding it closed shows that the second did
    // not inherit its state.
    expect(button('Cosa hai giocato')?.attributes('aria-expanded')).toBe('false')
    expect(saveOnlineDetail).toHaveBeenCalledTimes(2)

    await press(OFFER)
    expect(await stepsBack(game, 2)).toEqual(['dieciEmarbo-options', 'dieciEmarbo'])
  })

  it('leads back to the numbers when its pre-validation has failed', async () => {
    const { game, answers } = await buy('FREQUENTE')
    const { preconvalida } = answers
    // The refusal takes 50 ms, so the conversion is still waiting when the press returns; the 100
    // ms below outlast it.
    answers.preconvalida = () => new Promise((resolve) => setTimeout(resolve, 50, REFUSED))
    await press(OFFER)
    await settle(100)
    // After a failed conversion a single step back must reach the numbers, without passing through
    // the options.
    expect(await stepsBack(game, 1)).toEqual(['dieciEmarbo'])

    answers.preconvalida = preconvalida
    game.gotoView('options')
    await confirmSlip()
    // A later confirmation that succeeds must restore the usual way back, through the options
    // first.
    expect(await stepsBack(game, 2)).toEqual(['dieciEmarbo-options', 'dieciEmarbo'])
  })
})
