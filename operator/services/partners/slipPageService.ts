/*
 * Shows the details of a numbers-game slip inside the showcase of its game. For each showcase it
 * sets up an older page, which takes credentials and slip from its address, and a newer one, which
 * opens without content and gets the details by a later POST. Both go through the same check of
 * session, platform, owner and game.
 */
import { html } from '../../answers'
import type { Operator } from '../../Operator'
import { DIECI_E_MARBO } from '../../plays/dieciEmarbo'
import { DORABELLA } from '../../plays/dorabella'
import { MARBO } from '../../plays/marbo'
import { ACCESS_DENIED, detailPage, slipDetail } from '../../resources/partners/detailPages'

/** Each numbers game has a showcase, which tells the details of a slip. */
const SHOWCASES = {
  vetrinaDieciEMarbo: DIECI_E_MARBO,
  vetrinaMarbo: MARBO,
  vetrinaDorabella: DORABELLA,
}

/** One page learns from its address who plays, the other asks the app that frames it. */
export function slipPageService(operator: Operator) {
  for (const [showcase, { name }] of Object.entries(SHOWCASES)) {
    const detailFor = (asked: Record<string, unknown>): string => {
      const { idTransazione, idContoGioco, idRivenditore, token } = asked
      const session = operator.accounts.session(token, idContoGioco)
      // The session must belong to ZEVO, whatever the showcase.
      if (session?.platform !== 'ZEVO') return ACCESS_DENIED
      const player = { account: session.account, retailerId: String(idRivenditore) }
      const slip = operator.slips.find(player, idTransazione)
      // The slip must be of this showcase's game too; otherwise the answer is the same denial as
      // for a slip that was not found.
      return slip?.game === name ? slipDetail(slip) : ACCESS_DENIED
    }
    // Without content the page still carries the message with which it asks for the player's data.
    const openPage = (content?: string) =>
      detailPage(`${operator.origin}/app/`, 'Dettaglio giocata', {
        content,
        ask: { channelMessage: 'VETRINA_ZEVO', type: 'ZEVO_GET_USER_DATA' },
      })

    const page = `/${showcase}/dettaglio/dettaglioGiocata`
    operator.answer('GET', `${page}.do`, ({ query }) => openPage(detailFor(query)))
    operator.answer('GET', `${page}V2.do`, () => openPage())
    // Returns only the details, not a whole page. The query is spread last, so a slip named in the
    // address wins over one in the body.
    operator.answer('POST', `${page}V2.do`, ({ query, fields }) =>
      html(detailFor({ ...fields, ...query })),
    )
  }
}
