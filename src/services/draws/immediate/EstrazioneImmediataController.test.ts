import { beforeEach, expect, it, vi } from 'vitest'
import { PUBLIC_EVENTS_ZEVO } from '@/core/events/publicEvents'
import { CUT, ok, replaceNetwork, settle, word, type Answers } from '@/testing/gameNetwork'
import { watchMessageBox } from '@/testing/watchMessageBox'
import { startEstrazioneImmediata } from './EstrazioneImmediataController'
import { prepareDraws } from './prepareDraws'

const EVENTS = PUBLIC_EVENTS_ZEVO.ESTRAZIONE_IMMEDIATA
const ADDRESS = 'estrazioneImmediata.json'
const model = startEstrazioneImmediata()
const ticket = (codContoGioco = '1') =>
  ok({ codContoGioco, estrazione: [{ numeri: [7, 3], esitoGiocata: 'FORSE' }] })

let answers: Answers
let requestsTo: ReturnType<typeof replaceNetwork>

const enter = () => EVENTS.BUS_EVENT.emit(EVENTS.viewEmit_estrazioneImmediata_Enter)
const leave = () => EVENTS.BUS_EVENT.emit(EVENTS.viewEmit_estrazioneImmediata_Exit)
const ask = (slip: object | null = { idSchedina: '12' }) =>
  EVENTS.BUS_EVENT.emit(EVENTS.viewEmit_estrazioneImmediata_GetExtrations, slip)

beforeEach(() => {
  vi.useFakeTimers()
  answers = { [ADDRESS]: ticket() }
  requestsTo = replaceNetwork(answers)
  enter()
})

it('keeps the draws of the slip until the next show, and hands out copies', async () => {
  ask()
  await settle()
  expect(requestsTo(ADDRESS)[0]?.body).toEqual({ idSchedina: '12' })
  const kept = model.clientListExtrations!
  // An amount that is not told is an option that was not played, an odd word no loss.
  expect(kept).toMatchObject({ importoNS: 0, numeroGong: null })
  expect(kept.estrazione[0]).toMatchObject({ esitoGiocata: 'NON_NOTO', importoNettoVincita: 0 })

  const [draw] = prepareDraws(kept)
  expect(draw).toMatchObject({ index: 0, numeroEstrazioni: 1, numeriDaEstrarre: [7, 3] })
  draw!.numeri.sort()
  draw!.numeriDaEstrarre.pop()
  expect(kept.estrazione[0]!.numeri).toEqual([7, 3])

  enter()
  expect(model.clientListExtrations).toBeNull()
})

it('takes a loss beside a prize for no outcome', async () => {
  const draws = [0, null, 500].map((importoNettoVincita) => ({
    esitoGiocata: 'PERDENTE',
    importoNettoVincita,
  }))
  answers[ADDRESS] = ok({ estrazione: draws })
  ask()
  await settle()
  const outcomes = model.clientListExtrations!.estrazione.map(({ esitoGiocata }) => esitoGiocata)
  expect(outcomes).toEqual(['PERDENTE', 'PERDENTE', 'NON_NOTO'])
})

it.each([
  ['a word of the message table', word('NON_LOGGATO'), /^Per giocare online/],
  ['an unknown word', word('MAI_SENTITA'), 'il Servizio non è disponibile.'],
  ['no draws', ok(), 'Servizio non disponibile.'],
  ['nothing', CUT, 'Servizio non disponibile.'],
])('tells the player once when the service answers %s', async (_, answer, text) => {
  const box = watchMessageBox()
  answers[ADDRESS] = answer
  ask(null)
  await settle()
  expect(requestsTo(ADDRESS)[0]?.body).toBeNull()
  expect(model.clientListExtrations).toBeNull()
  expect(box.history.map(({ message }) => message?.desc)).toEqual([
    'loading data.',
    expect.stringMatching(text),
  ])
  expect(box.shown?.buttons).toEqual([expect.objectContaining({ properties: 'OK' })])
})

it('takes no earlier slip for the one that is asked for now', async () => {
  let answerFirst: (answer: unknown) => void = () => {}
  answers[ADDRESS] = new Promise((resolve) => (answerFirst = resolve))
  ask()
  leave()
  enter()
  answers[ADDRESS] = ticket('2')
  ask()
  await settle()
  answerFirst(ticket('1'))
  await settle()
  expect(model.clientListExtrations?.codContoGioco).toBe('2')

  // Nobody has come since: the late answer is still the latest.
  ask()
  leave()
  await settle()
  expect(model.clientListExtrations?.codContoGioco).toBe('2')
})
