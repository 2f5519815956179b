/*
 * Turns a filled data-layer record into the form the analytics calls take. The action picks one of
 * four shapes, each built from the sections of the data it needs. Its readers mark missing values
 * as null, and one last pass strips these from the whole result, so a shape can list its fields
 * without conditions. A missing required section throws, which the caller in startTrackingFirebase
 * catches; an unknown action or empty event data gives undefined instead.
 */
import { isRecord } from '@/core/isRecord'
import type { AnalyticsEvent } from '@/platform'

/** A filled record of the data layer. */
export interface DataLayerEvent {
  action: string
  data: Members
}

type Members = Record<string, unknown>

/** The cloud analytics' form of a data-layer event; undefined when there is nothing to send. */
export function parseAdapter({ action, data }: DataLayerEvent): AnalyticsEvent | undefined {
  const event = adapt(action, data)
  if (!event) return undefined
  const given = withoutNulls(event) as AnalyticsEvent
  // An interaction with neither name, type, page nor user ends as {} and is not sent. A screen
  // view keeps its two empty texts and a purchase its currency, so this check does not stop them.
  return Object.keys(given.event_data).length ? given : undefined
}

function adapt(action: string, data: Members): AnalyticsEvent | undefined {
  switch (action) {
    case 'pageChanged':
      return { event_type: 'screen_view', event_data: screenView(data) }
    case 'interaction':
      return { event_type: 'interaction', event_data: interaction(data) }
    case 'purchase':
      return purchase(record(data, 'transaction'))
    case 'streaming_interaction':
      return { event_type: action, event_data: streaming(record(data, 'streaming')) }
    default:
      return undefined
  }
}

/**
 * Two layouts are read: pageInfo and profile hold their values one level deeper than the flat
 * page_name and user_status. The layout of the page and that of the user are chosen independently.
 */
function screenView(data: Members): Members {
  const page = record(data, 'page')
  const user = record(data, 'user')
  const { pageInfo } = page
  const { profile } = user
  return {
    screen_name: orNull(isRecord(pageInfo) ? pageInfo.pageName : page.page_name),
    screen_class: orNull(page.section),
    user_status: orNull(isRecord(profile) ? profile.status : user.user_status),
    rivenditore: orNull(isRecord(profile) ? profile.rivenditore : user.rivenditore),
    opzioni_giocata: page.opzioni_giocata || '',
    full_url: page.page_url || '',
  }
}

/**
 * Unlike a screen view, an interaction may lack page and user: the fallback {} gives nulls, which
 * are dropped later.
 */
function interaction(data: Members): Members {
  const source = record(data, 'interaction')
  const page = isRecord(data.page) ? data.page : {}
  const user = isRecord(data.user) ? data.user : {}
  return {
    ...typeAndName(source),
    screen_name: orNull(page.page_name),
    screen_class: orNull(page.section),
    user_status: orNull(user.user_status),
    rivenditore: orNull(user.rivenditore),
  }
}

/** Without a type of its own, an interaction has it in front of the first ":" of its name. */
function typeAndName(source: Members): Members {
  const interactionName = orNull(source.interactionName)
  if ('interactionType' in source || interactionName === null) {
    return { interactionName, interactionType: orNull(source.interactionType) }
  }
  const name = String(interactionName)
  // "carrello:vuoto:esci" gives the type "carrello" and the name "vuoto:esci". Without a colon the
  // index is -1, so the name stays whole and the type is "", which is not null and is still sent.
  const colon = name.indexOf(':')
  return {
    interactionName: name.slice(colon + 1),
    interactionType: name.slice(0, Math.max(colon, 0)),
  }
}

/**
 * An empty amount becomes 0 in euro(): as param_value it is sent, as item_price orNull removes it.
 */
function purchase(transaction: Members): AnalyticsEvent {
  const detail = isRecord(transaction.transactionDetail) ? transaction.transactionDetail : {}
  const game = orNull(transaction.transactionGame)
  return {
    event_type: 'purchase',
    event_data: {
      param_transaction_id: transaction.transactionID,
      param_currency: 'EUR',
      param_value: euro(transaction.transactionAmountTotal),
      transactionType: orNull(transaction.interactionType),
      transactionStatus: orNull(transaction.transactionStatus),
      transactionError: orNull(transaction.transactionError),
      transactionGameDetail: orNull(transaction.transactionGameDetail),
      transactionDetailDedadudozi: orNull(detail.dedadudozi),
      transactionDetailOroDoppiooro: orNull(detail.orodoppiooro),
      transactionDetailExtra: orNull(detail.extra),
      transactionDetailGong: orNull(detail.gong),
      transactionDetailEstrazioneDr: orNull(detail.estrazioneDr),
      transactionGameDraw: orNull(transaction.transactionGameDraw),
    },
    event_items: [
      {
        item_id: game,
        item_name: game,
        item_price: orNull(euro(transaction.transactionAmount)),
        item_quantity: 1,
      },
    ],
  }
}

/**
 * A duration given as the text "0" is kept, while orNull would drop the number 0.
 */
function streaming(source: Members): Members {
  return {
    streamingInteraction: orNull(source.interaction),
    streamingGame: orNull(source.game_name),
    streamingDurationSlot: orNull(source.duration_slot),
    streamingTotalDuration: orNull(source.duration_tot),
    streamingDurationHours: orNull(source.duration_hours),
    streamingDurationMinutes: orNull(source.duration_minutes),
    streamingDurationSeconds: orNull(source.duration_seconds),
  }
}

function record(data: Members, name: string): Members {
  const member = data[name]
  if (!isRecord(member)) throw new TypeError(`${name} is missing`)
  return member
}

/** Empty texts, 0 and false count as missing. */
function orNull(value: unknown): unknown {
  return value || null
}

/** Amounts of bookings are texts such as "1,234.5". */
function euro(amount: unknown): number | null {
  // "1,234.5" becomes 1234.5; an undefined amount becomes NaN and so null.
  const number = Number(typeof amount === 'string' ? amount.replaceAll(',', '') : amount)
  return Number.isNaN(number) ? null : number
}

/**
 * Null members go at every depth, such as item_price within event_items, while "", 0 and false
 * stay.
 */
function withoutNulls(value: unknown): unknown {
  if (Array.isArray(value)) return value.map(withoutNulls)
  if (!isRecord(value)) return value
  return Object.fromEntries(
    Object.entries(value)
      .filter(([, member]) => member !== null && member !== undefined)
      .map(([name, member]) => [name, withoutNulls(member)]),
  )
}
