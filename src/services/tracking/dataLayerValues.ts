/*
 * Translates the loosely typed arguments of tracking events into tables of placeholders and values
 * for filling the models. An argument may be a record or a plain name: `membersOf` gives the
 * record's members and `nameOf` the plain name, and for the other form each returns something
 * empty, so the builders can combine both without asking which one came.
 */
import { ZEVO_CONFIGURATIONS } from '@/core/configuration/configurations'
import { isRecord } from '@/core/isRecord'
import { userValues } from './userValues'

/** Placeholders with their values, in the order in which they are filled. */
export type PlaceholderValues = Record<`$${string}$`, unknown>

export function pageValues(page: unknown): PlaceholderValues {
  const { page_name, page_url, siteSection, opzioni_giocata } = membersOf(page)
  // `||` also replaces empty strings. The plain page `home` gives `home` as name and URL, while a
  // record without `page_url` gets an empty URL.
  return {
    ...userValues(),
    $PAGENAME$: page_name || nameOf(page),
    $PAGEURL$: page_url || nameOf(page),
    $SITESECTION$: siteSection || '',
    $APPVERSION$: ZEVO_CONFIGURATIONS.appVersion,
    $OPZIONIGIOCATA$: opzioni_giocata || '',
  }
}

/** A plain name stands for both the type and the name. */
export function interactionValues(interaction: unknown): PlaceholderValues {
  const { interactionType, interactionName } = membersOf(interaction)
  return {
    $INTERACTIONTYPE$: interactionType || nameOf(interaction),
    $INTERACTIONNAME$: interactionName || nameOf(interaction),
  }
}

export function purchaseValues(record: unknown): PlaceholderValues {
  const purchase = membersOf(record)
  // The first six values have no default and may be `undefined`. The others become empty text when
  // absent, and `??` keeps an amount of 0 or a `false`.
  return {
    $TRANSACTIONTYPE$: purchase.transactionType,
    $TRANSACTIONGAME$: purchase.transactionGame,
    $TRANSACTIONGAMEDETAILD$: purchase.transactionGameDetail,
    $TRANSACTIONID$: purchase.transactionId,
    $TRANSACTIONSTATUS$: purchase.transactionStatus,
    $TRANSACTIONERROR$: purchase.transactionError,
    $DEDADUDOZI$: purchase.dedadudozi ?? '',
    $ORODOPPIOORO$: purchase.oroDoppioOro ?? '',
    $EXTRA$: purchase.extra ?? '',
    $GONG$: purchase.gong ?? '',
    $ESTRAZIONEFLAGS$: purchase.estrazione ?? '',
    $TRANSACTIONGAMEDRAW$: purchase.transactionGameDraw ?? '',
    $TRANSACTIONAMOUNT$: purchase.transactionAmount ?? '',
    $TRANSACTIONAMOUNTTOTAL$: purchase.transactionAmountTotal ?? '',
  }
}

export function verificationValues(
  product: unknown,
  codeType: unknown,
  isWinning: unknown,
): PlaceholderValues {
  // A missing `isWinning` counts as `perdente`.
  return {
    $INTERACTIONTYPE$: 'verifica_vincita',
    $PRODOTTO$: product,
    $TIPOCODICE$: codeType,
    $ESITO$: isWinning ? 'vincente' : 'perdente',
  }
}

function membersOf(value: unknown): Record<string, unknown> {
  return isRecord(value) ? value : {}
}

function nameOf(value: unknown): unknown {
  // A record yields empty text, so that the object itself can't end up as a name.
  return isRecord(value) ? '' : value
}
