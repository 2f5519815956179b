/*
 * Watches the result on screen and reports it on the bus in up to three steps: a page name for
 * each answer, a second page when its play can be shown, and a delayed request for a promotion.
 * The page name uses the raw answer, while the later steps depend on what `decideOutcome` makes of
 * it. It must run inside a component's setup or an effect scope, whose end stops the watcher and
 * cancels a waiting promotion.
 */
import { watch } from 'vue'
import { cloneJSObject } from '@/core/utils/records'
import { BUS } from '@/core/events/viewBus'
import { decideOutcome } from './decideOutcome'
import type { ReceiptVerifyResponse } from '../receipt/receiptAnswer'

const trackingSectionTag = 'VERIFICAVINCITE'
const promoTag = 'VERIFICAVINCITE_DETAIL'
/** The player sees the result before an offer can cover it. */
const PROMO_DELAY_MS = 500

const GAME_WORDS: Partial<Record<string, string>> = {
  MARBO: 'Marbo',
  '10EMARBO': '10eMarbo',
  '10EMARBO_MULTIBET': '10eMarbo',
}

const OUTCOME_WORDS: Partial<Record<string, string>> = {
  ERRORE_SCONTRINO_ERRATO: 'vecchio gioco errato',
  ERRORE_SCONTRINO_VECCHIO: 'vecchio',
  ERRORE_CONCORSO_NON_ESTRATTO: 'non estratta',
  VINCENTE: 'vincente',
  PERDENTE: 'perdente',
}

/**
 * The own-key check keeps a word such as 'toString' from finding an inherited function.
 */
const wordIn = (words: Partial<Record<string, string>>, key: string) =>
  Object.hasOwn(words, key) ? words[key] : undefined

/** By the word as the service sent it. */
export function resultPageName(answer: ReceiptVerifyResponse): string {
  const { tipo, messaggio, typeScan, vincita } = answer
  // Every game outside the table, MARBOPIU included, is named Dorabella.
  const game = wordIn(GAME_WORDS, tipo) ?? 'Dorabella'
  const scan = typeScan === 'BARCODE' ? 'barcode/' : 'qrcode/'
  // A win has one page name for both kinds of scan; other outcomes keep them apart.
  const way = messaggio === 'VINCENTE' ? 'barcode/qrcode ' : scan
  const special = game === '10eMarbo' && vincita?.vincitaSpeciale ? ' | concorso special' : ''
  return `Verifica vincite/esito ${way}${game} ${wordIn(OUTCOME_WORDS, messaggio) ?? ''}${special}`
}

/** Tells the tracking of each result that is shown, and asks whether a promotion goes with it. */
export function useResultReport(
  gameResult: () => ReceiptVerifyResponse | undefined,
  pageNameOf = resultPageName,
): void {
  const track = (name: string, values?: Record<`$${string}`, string>) =>
    BUS.emit('TRACKING', `${trackingSectionTag}:${name}`, ...(values ? [values] : []))

  watch(
    gameResult,
    (answer, _before, onCleanup) => {
      if (!answer) return
      track('VERIFICA_VINCITE_ESITO', { $PAGENAME: pageNameOf(answer) })
      const { resultGameObj, existsGiocata, errorState } = decideOutcome(answer)
      // An old receipt, for example, stops here even if its play came along.
      if (!existsGiocata || errorState) return
      track(`VERIFICA_VINCITE_ESITO_${answer.typeScan}`)

      if (!answer.presenteInRilettura) return
      const { typeScan, tipo, messaggio } = resultGameObj
      // The decided word goes along, so a bar code's ERRORE_INDETERMINABILE may be sent as
      // PERDENTE.
      const timer = setTimeout(() => {
        BUS.emit('MODULE-SECTION-PROMO', {
          nameModuleSection: promoTag,
          properties: [typeScan, tipo, messaggio],
          data: cloneJSObject({ ...resultGameObj, result: resultGameObj[tipo] }),
        })
      }, PROMO_DELAY_MS)
      // Runs when the answer changes or the scope ends, so an offer never follows a result that
      // was left within the delay.
      onCleanup(() => clearTimeout(timer))
    },
    { immediate: true },
  )
}
