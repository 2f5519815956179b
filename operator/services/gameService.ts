import { OK, WRONG_PARAMETERS } from '../answers'
import { inRome, romeDay } from '../clock'
import { dorabellaOpensAt } from '../draws/dorabellaContests'
import {
  currentDorabellaDraw,
  DORABELLA_DRAW_MINUTES,
  nextDorabellaDraw,
} from '../draws/dorabellaDraws'
import {
  FREQUENT_DRAWS_PER_DAY,
  frequentDraw,
  heldFrequentDraws,
  marboTiedDraw,
  nextFrequentDraw,
  SPECIAL_HOURS,
} from '../draws/frequentDraws'
import { heldMarboDraws, lastMarboDrawAt, marboDraw, nextMarboDrawAt } from '../draws/marboDraws'
import type { Operator } from '../Operator'
import type { OperatorRequest } from '../OperatorRequest'
import { RETAILERS, vendorIdOf } from '../resources/retailers'

const TEN_MARBO = '/serviziFE/jsonrest/10emarbo'
const MARBO = '/serviziFE/jsonrest/marbo'
const DORABELLA = '/serviziFE/jsonrest/daily'

/** Server time, session check and draws. */
export function gameService(operator: Operator) {
  const now = () => operator.clock.now()

  operator.answer('GET', '/serviziFE/timestamp.do', now)

  operator.answer('POST', '/serviziFE/jsonrest/login.json', ({ fields }) => {
    const { idRivenditore, token, idContoGioco } = fields
    const isKnown = RETAILERS.some((retailer) => vendorIdOf(retailer) === String(idRivenditore))
    if (!isKnown) return WRONG_PARAMETERS
    if (token === undefined) return { esito: 'OK', messaggio: 'RIVENDITORE_CENSITO' }
    const isValid = operator.accounts.session(token, idContoGioco) !== undefined
    return { esito: 'OK', messaggio: isValid ? 'UTENTE_AUTORIZZATO' : 'UTENTE_NON_AUTORIZZATO' }
  })

  operator.answer('GET', `${TEN_MARBO}/prossimaRaccoltaFrequenteV2.json`, () => {
    const draw = nextFrequentDraw(now())
    return {
      ...OK,
      secondiProssimaRaccoltaFrequente: Math.ceil((draw.startsAt - now()) / 1000),
      dataRaccolta: draw.dayMs,
      progressivoGiornaliero: draw.number,
    }
  })

  operator.answer('POST', `${TEN_MARBO}/raccolteFrequentiV2.json`, ({ fields }) => {
    const last = Number(fields.progressivoGiornaliero)
    const count = Number(fields.numeroRaccolte)
    const day = inRome(Number(fields.dataEstrazione)).startOf('day')
    if (!day.isValid || !(last >= 1 && last <= FREQUENT_DRAWS_PER_DAY) || !(count >= 1)) {
      return WRONG_PARAMETERS
    }
    const held = heldFrequentDraws(day, now())
    const numbers = range(Math.max(1, last - count + 1), last)
    return {
      ...OK,
      raccolteFrequenti: numbers.map((number) =>
        number <= held
          ? frequentDraw(day, number)
          : { progressivoGiornaliero: number, dataRaccolta: day.toMillis(), numeri: [] },
      ),
    }
  })

  operator.answer('GET', `${TEN_MARBO}/get10eMarboHH.json`, () => ({
    ...OK,
    timeStampServer: now(),
    concorsiSpeciali: {
      HHAbilitato: true,
      HHOraInizio: SPECIAL_HOURS.from,
      HHOraFine: SPECIAL_HOURS.to,
    },
  }))

  operator.answer('POST', `${TEN_MARBO}/estrazioniMensile.json`, (request) => {
    const month = monthOf(request)
    if (!month) return WRONG_PARAMETERS
    return { ...OK, concorsiEstratti: heldMarboDraws(month, now()).map(marboTiedDraw) }
  })

  operator.answer('POST', `${TEN_MARBO}/raccolteFrequentiGiornaliere.json`, ({ fields }) => {
    const day = romeDay(Number(fields.anno), Number(fields.mese), Number(fields.giorno))
    if (!day) return WRONG_PARAMETERS
    const numbers = range(1, heldFrequentDraws(day, now()))
    return { ...OK, raccolte: numbers.map((number) => frequentDraw(day, number)) }
  })

  operator.answer('POST', `${TEN_MARBO}/raccolteMese.json`, (request) => {
    const month = monthOf(request)
    if (!month) return WRONG_PARAMETERS
    const days = range(1, month.daysInMonth ?? 0).map((day) => ({
      giorno: day,
      progressivoGiornaliero: heldFrequentDraws(month.set({ day }), now()),
    }))
    return { ...OK, giorniRaccolte: days.filter((day) => day.progressivoGiornaliero > 0) }
  })

  operator.answer('GET', `${MARBO}/prossimaEstrazione.json`, () => {
    const drawAt = nextMarboDrawAt(now())
    const isToday = inRome(drawAt).hasSame(inRome(now()), 'day')
    return {
      ...OK,
      primaRiga: isToday ? 'stasera' : inRome(drawAt).toFormat('cccc d LLLL'),
      secondaRiga: inRome(drawAt).toFormat("'alle' HH:mm"),
      data: drawAt,
    }
  })

  operator.answer('GET', `${MARBO}/ultimaEstrazione.json`, () => ({
    ...OK,
    ...marboDraw(lastMarboDrawAt(now())),
  }))

  operator.answer('POST', `${MARBO}/estrazioniMensile.json`, (request) => {
    const month = monthOf(request)
    if (!month) return WRONG_PARAMETERS
    const draws = heldMarboDraws(month, now())
    return { ...OK, concorsiEstratti: draws.map((drawAt) => marboDraw(drawAt.toMillis())) }
  })

  operator.answer('POST', `${MARBO}/calendarioMensile.json`, (request) => {
    const month = monthOf(request)
    if (!month) return WRONG_PARAMETERS
    return { ...OK, giorni: heldMarboDraws(month, now()).map((drawAt) => drawAt.day) }
  })

  operator.answer('GET', `${DORABELLA}/datiLoopVisoreMobile.json`, () => {
    const draw = currentDorabellaDraw(now())
    return {
      ...OK,
      timeStamp: now(),
      orarioInizioEstrazione: draw.startsAt,
      durataEstrazione: DORABELLA_DRAW_MINUTES,
      codDgConcorso: Number(inRome(draw.startsAt).toFormat('yyyyMMdd')),
      progGiornaliero: draw.numberOfDay,
    }
  })

  operator.answer('GET', `${DORABELLA}/prossimaEstrazione.json`, () => ({
    ...OK,
    orarioInizioEstrazione: nextDorabellaDraw(now()).startsAt,
    orarioApertura: dorabellaOpensAt(now()),
  }))
}

function monthOf({ fields }: OperatorRequest) {
  return romeDay(Number(fields.anno), Number(fields.mese))
}

function range(from: number, to: number): number[] {
  return Array.from({ length: Math.max(0, to - from + 1) }, (_, index) => from + index)
}
