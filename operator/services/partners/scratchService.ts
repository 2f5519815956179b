/*
 * Serves the pages of the scratch tickets and lets a logged-in player play and mark games. A play
 * is checked for session, game and credit, then charged, and its win follows from how many plays
 * the account has made before, so results are predictable. Play counts and marked games are kept
 * in memory by account, for each call of the service, while balances and movements live in the
 * account itself.
 */
import type { Account } from '../../Account'
import { OK, text } from '../../answers'
import type { Operator } from '../../Operator'
import type { Handler, OperatorRequest } from '../../OperatorRequest'
import { SCRATCH_GAMES } from '../../resources/partners/scratchGames'
import { homeRow } from '../../resources/partners/scratchHomePages'
import {
  onlineGame,
  onlineShelf,
  ticketPage,
  ticketShelf,
} from '../../resources/partners/scratchPages'
import { refusal } from './refusal'

/** What the plays of one player bring, in turn, as multiples of the price. */
const WINS = [5, 0, 1, 0, 0, 10]

/**
 * Compares as text, because the id is a string in an address and may be a number in a request
 * body. A missing id becomes the word undefined and matches no game.
 */
const gameWith = (id: unknown) => SCRATCH_GAMES.find((game) => String(game.id) === String(id))

/** The site of the scratch tickets: the games played online, and what the shops sell. */
export function scratchService(operator: Operator) {
  const favourites = new Map<Account, number[]>()
  const playCounts = new Map<Account, number>()

  const resourceHost = () => `${operator.origin}/app/`
  // Makes a handler from a drawing function, so both kinds of game page share the lookup and the
  // 404.
  const gamePage =
    (draw: typeof onlineGame): Handler =>
    ({ params }) => {
      const game = gameWith(params.id)
      return game ? draw(resourceHost(), game) : text('Questo gioco non c’è più.', 404)
    }
  operator.answerPartner('GET', '/scalfito/online/', () => onlineShelf(resourceHost()))
  operator.answerPartner('GET', '/scalfito/online/giochi/:id', gamePage(onlineGame))
  operator.answerPartner('GET', '/scalfito/biglietti/', () => ticketShelf(resourceHost()))
  operator.answerPartner('GET', '/scalfito/biglietti/giochi/:id', gamePage(ticketPage))

  for (const tickets of ['online', 'biglietti'] as const) {
    operator.answerPartner('GET', `/scalfito/home/${tickets}`, () =>
      homeRow(resourceHost(), tickets),
    )
  }

  // Only a session for SCF counts; a lottery session of the same account gives undefined.
  const findPlayer = ({ fields: { accountId, token } }: OperatorRequest) => {
    const session = operator.accounts.session(token, accountId)
    return session?.platform === 'SCF' ? session.account : undefined
  }

  operator.answerPartner('POST', '/scalfito/gioca', (request) => {
    const account = findPlayer(request)
    const game = gameWith(request.fields.gioco)
    if (!account) return refusal('SESSIONE_NON_VALIDA')
    if (!game) return refusal('PARAMETRI_MANCANTI')
    // A refused payment returns before the count moves, so the next paid play still gets the same
    // turn.
    if (!account.pay('SCF', game.priceCents)) return refusal('CREDITO_INSUFFICIENTE')

    const count = playCounts.get(account) ?? 0
    playCounts.set(account, count + 1)
    // The turns go round across all games of the player: the seventh play has count 6, and 6 % 6
    // is 0, so it wins five prices again. The fallback to 0 is for the type, as the index stays
    // within the list.
    const winCents = game.priceCents * (WINS[count % WINS.length] ?? 0)
    account.credit('SCF', winCents)

    // Shared by the play and its win, so both carry the same ticket id, such as 11083-1 for a
    // first play.
    const movement = {
      at: operator.clock.now(),
      game: 'SCF',
      ticketId: `${game.id}-${count + 1}`,
    } as const
    // The play is entered first, so that its win stands above it in the list of movements.
    const { name, priceCents } = game
    account.addMovement({
      ...movement,
      type: 'GIOCATA',
      title: `Giocata ${name}`,
      amountCents: -priceCents,
    })
    if (winCents) {
      account.addMovement({
        ...movement,
        type: 'VINCITA',
        title: `Vincita ${name}`,
        amountCents: winCents,
      })
    }
    return { ...OK, vincita: winCents }
  })

  /** Marks or unmarks a game; without one it only tells which are marked. */
  operator.answerPartner('POST', '/scalfito/preferiti', (request) => {
    const account = findPlayer(request)
    if (!account) return refusal('SESSIONE_NON_VALIDA')
    const marked = favourites.get(account) ?? []
    const id = gameWith(request.fields.gioco)?.id
    // Taking the game out and comparing lengths tells whether it was marked. With 11082 and 11080
    // marked, sending 11080 shortens the list and unmarks it; sending a new one leaves the length
    // and puts it in front.
    const others = marked.filter((one) => one !== id)
    const isNew = id !== undefined && others.length === marked.length
    const preferiti = isNew ? [id, ...others] : others
    favourites.set(account, preferiti)
    return { ...OK, preferiti }
  })
}
