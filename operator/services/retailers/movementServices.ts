/*
 * Serves the account's movements: the filters on offer, the filtered list, the detail of one
 * movement and the cancelling of a withdrawal. The values offered as filters come back in the list
 * request and are compared with the movements' own game and type. The three identifiers sent with
 * a listed movement are what the detail and cancel requests must return to find it again.
 */
import type { Movement } from '../../Account'
import { inRome } from '../../clock'
import type { Operator } from '../../Operator'
import type { OperatorRequest } from '../../OperatorRequest'
import type { Retailer } from '../../resources/retailers'
import { answerForRetailers, findSession } from './answerForRetailers'

const REFUSED = { esito: 'KO' }

const PERIODS = [
  ['Ultima settimana', 1, 'weeks'],
  ['Ultimo mese', 1, 'months'],
  ['Ultimi 3 mesi', 3, 'months'],
  ['Ultimi 6 mesi', 6, 'months'],
] as const

/**
 * The labels are shown and the values are matched against a movement's game, so a value changed
 * here must change there too.
 */
const GAMES = {
  ZEVO: { '10eMarbo': 'DIECIEMARBO', Marbo: 'MARBO', Dorabella: 'DORABELLA' },
  SCF: { Scalfito: 'SCF' },
  KDV: { Nivarra: 'NV' },
}

const TYPES = {
  Giocate: 'GIOCATA',
  Vincite: 'VINCITA',
  Ricariche: 'RICARICA',
  Prelievi: 'PRELIEVO',
  Bonus: 'BONUS',
  Storni: 'STORNO',
}

const choices = (values: Record<string, string>) =>
  Object.entries(values).map(([label, value]) => ({ label, value, default: false }))

/** The player's movements, shared by all platforms of the account. */
export function movementServices(operator: Operator) {
  answerForRetailers(operator, 'POST', '/movimenti/filtri', ({ fields }, { code, platforms }) => {
    // The filters need no session, and the retailer's code is required here; the vendor id that
    // findSession also takes is refused.
    if (fields.idRivenditore !== code) return REFUSED
    // Merges the games of the retailer's platforms: ZEVO and SCF together give four choices.
    const games = choices(Object.assign({}, ...platforms.map((platform) => GAMES[platform])))
    // A retailer with a single game, such as one with SCF alone, gets no game filter, since there
    // is nothing to choose.
    return {
      esito: 'OK',
      time: PERIODS.map(([label, time, type]) => ({
        label,
        value: { time, type },
        default: label === 'Ultimo mese',
      })),
      ...(games.length > 1 && { game: games }),
      transaction: choices(TYPES),
    }
  })

  answerForRetailers(operator, 'POST', '/movimenti/elenco', (request, retailer) => {
    const session = findSession(operator, request, retailer)
    const { startDate, endDate, game, transaction, number } = request.fields
    if (!session || typeof startDate !== 'string' || typeof endDate !== 'string') return REFUSED
    const movements = session.account.movements().filter((movement) => {
      // Days in ISO form sort as text in the order of the calendar, and both ends count. The day
      // is that of Rome: a movement at 22:30 UTC on 4 May 2026 belongs to 5 May.
      const day = inRome(movement.at).toISODate() ?? ''
      const isInPeriod = day >= startDate && day <= endDate
      return isInPeriod && isChosen(game, movement.game) && isChosen(transaction, movement.type)
    })
    // Without a number the end of the slice is undefined, which takes the whole list. The limit
    // applies after the filters.
    const count = typeof number === 'number' ? number : undefined
    return { esito: 'OK', movements: movements.slice(0, count).map(movementRecord) }
  })

  answerForRetailers(operator, 'POST', '/movimenti/dettaglio', (request, retailer) => {
    const movement = findMovement(operator, request, retailer)
    if (!movement) return REFUSED
    // The path must fit the receipt route in sitePages. It is built for any movement, and
    // detailRecord decides whether to send it.
    const receipt = `${operator.partnerOrigin}/rivenditori/${retailer.folder}/ricevute/ricevuta%20${movement.id}.pdf`
    return { esito: 'OK', transaction: detailRecord(movement, receipt) }
  })

  answerForRetailers(operator, 'POST', '/movimenti/annulla', (request, retailer) => {
    const account = findSession(operator, request, retailer)?.account
    const movement = findMovement(operator, request, retailer)
    // Without a session both the account and the movement are undefined, and the answer is KO.
    const isCancelled = movement && account?.cancelWithdrawal(movement, operator.clock.now())
    return { esito: isCancelled ? 'OK' : 'KO' }
  })
}

/** An empty choice takes everything. */
function isChosen(chosen: unknown, value: string | undefined): boolean {
  // A movement without a game, such as a top-up made on the site, drops out as soon as a game is
  // chosen.
  return !Array.isArray(chosen) || chosen.length === 0 || chosen.includes(value)
}

/**
 * Id 17 gives E17 and T17.
 */
const identifiers = ({ id }: Movement) => ({
  id,
  externalTransactionId: `E${id}`,
  transactionId: `T${id}`,
})

/**
 * All three identifiers must match strictly, so a request that leaves one out finds nothing.
 */
function findMovement(operator: Operator, request: OperatorRequest, retailer: Retailer) {
  const session = findSession(operator, request, retailer)
  return session?.account
    .movements()
    .find((movement) =>
      Object.entries(identifiers(movement)).every(([name, id]) => request.fields[name] === id),
    )
}

/**
 * The amount stays in cents here, unlike the balances.
 */
function movementRecord(movement: Movement) {
  return {
    ...identifiers(movement),
    title: movement.title,
    date: inRome(movement.at).toFormat("yyyy-MM-dd'T'HH:mm:ss"),
    amount: movement.amountCents,
    iconType: movement.type.toLowerCase(),
  }
}

function detailRecord(movement: Movement, receipt: string) {
  const { type, title, game, ticketId, withdrawal, bonus } = movement
  const hasReceipt = type === 'RICARICA' || withdrawal?.state === 'Eseguito'
  // Spreading false or undefined adds no key, so parts that don't apply are absent from the
  // record.
  return {
    ...movementRecord(movement),
    transactionType: type,
    game,
    ticketId,
    ...(type === 'RICARICA' && { description: title }),
    ...(hasReceipt && { pdfUrl: receipt }),
    ...(withdrawal && { paymentMethod: withdrawal.method, state: withdrawal.state }),
    ...(bonus && {
      promotion: bonus.promotion,
      code: bonus.code,
      remaining: bonus.remainingCents,
      expirationDate: inRome(bonus.expiresAt).toISODate(),
    }),
  }
}
