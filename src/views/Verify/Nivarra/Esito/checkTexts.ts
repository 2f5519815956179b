import { DateTime } from '@/core/dates/dateTime'
import { fillHosts, PARSE_JSON_REPLACE } from '@/core/configuration/hostPlaceholders'
import { isRecord } from '@/core/isRecord'
import { escapeMarkup } from '@/core/messages/fillPlaceholders'
import type { SliderConfig } from '@/components/ui/Slider/sliderItem'
import type { ResultScreen } from '../checkPhases'
import type { CheckAction } from '../checkSettings'
import type { NivarraTicket } from '../lotteryTicket'

interface ActionText {
  title?: string
  action?: CheckAction
}

/** What the operator says about a ticket. All texts are markup. */
export interface NivarraCheckTexts {
  /** DD/MM/YYYY */
  data_estrazione_finale?: string
  messages?: Partial<
    Record<ResultScreen, { title?: string; title_2?: string; subtitle?: string; image?: string }>
  >
  footer?: { button?: ActionText; more_info?: ActionText }
  faq?: {
    vincitaFinale?: string
    vincitaTV?: string
    lose_faq?: string
    info?: { text?: string; action?: CheckAction }
    ticket?: string
  }
  banner?: SliderConfig
}

type TicketNumber = Pick<NivarraTicket, 'serie' | 'numero'>

/** Undefined for a document without texts. */
export function readTexts(document: unknown): NivarraCheckTexts | undefined {
  const texts: unknown = isRecord(document) ? document.esito : undefined
  if (!isRecord(texts)) return undefined
  const finalDate = longDate(String(texts.data_estrazione_finale ?? ''))
  return PARSE_JSON_REPLACE(fillHosts(texts), '{data_estrazione_finale}', finalDate)
}

/** 06/01/2027 gives 06 Gennaio 2027 */
function longDate(day: string): string {
  const date = DateTime.fromFormat(day, 'dd/MM/yyyy')
  return date.isValid ? date.toFormat('dd LLLL yyyy').replace(/[a-z]/, capital) : day
}

const capital = (letter: string) => letter.toUpperCase()

/**
 * Puts the ticket's own values into the texts. They repeat what any printed code may have said, so in
 * a text they are no markup, and in an action they stay one value of its address.
 */
export function fillTicket(texts: NivarraCheckTexts, ticket: TicketNumber): NivarraCheckTexts {
  return fill(texts, ticket, escapeMarkup) as NivarraCheckTexts
}

function fill(part: unknown, ticket: TicketNumber, encode: (value: string) => string): unknown {
  if (typeof part === 'string') {
    return part.replace(/\{(serie|numero)\}/g, (_, name: keyof TicketNumber) =>
      encode(ticket[name]),
    )
  }
  if (Array.isArray(part)) return part.map((item: unknown) => fill(item, ticket, encode))
  if (!isRecord(part)) return part
  const members = Object.entries(part).map(([name, member]) => [
    name,
    fill(member, ticket, name === 'action' ? encodeURIComponent : encode),
  ])
  return Object.fromEntries(members) as object
}

const PLACE_OF_LINK = '\uFFFC'

/** A text around the one element in it that can be tapped. The page closes a tag that is cut. */
export function splitAtLink(markup: string) {
  const { body } = new DOMParser().parseFromString(markup, 'text/html')
  const link = body.querySelector('.faq_info_action')
  link?.replaceWith(PLACE_OF_LINK)
  const [before, after] = body.innerHTML.split(PLACE_OF_LINK)
  return { before, link: link?.innerHTML, after }
}
