import { writeXml } from '@/core/http/writeXml'
import { isRecord } from '@/core/isRecord'
import type { SavedCard } from '../savedCard'
import type { Wager } from './bookingService'
import { coreParseMobileToQuintex } from './pointOfSaleCard'
import { convertXml2JSonSchedina } from './readBookedCard'

/**
 * Whether a booking's wagers are the plays of these cards. Both are read back first: the service
 * need not keep our order or spacing. Undefined when their number is right but one cannot be read.
 */
export function holdsCards(
  wagers: readonly Wager[],
  cards: readonly SavedCard[],
): boolean | undefined {
  const plays = cards.flatMap((text) => coreParseMobileToQuintex(text) ?? [])
  if (plays.length !== wagers.length) return false

  const booked = wagers.map(({ text }) => readBack(decode(text)))
  if (booked.includes(undefined)) return undefined
  return unorderedText(booked) === unorderedText(plays.map((play) => readBack(writeXml(play))))
}

function readBack(xml: string): object | undefined {
  const card = convertXml2JSonSchedina(xml)
  return card && { ...card, saved: undefined }
}

function decode(base64: string): string {
  try {
    return atob(base64)
  } catch {
    return '' // no card
  }
}

/** The same for two values that differ only in the order of their members and items. */
function unorderedText(value: unknown): string {
  if (Array.isArray(value)) return `[${value.map(unorderedText).sort().join()}]`
  if (!isRecord(value)) return String(value)
  const members = Object.entries(value).map(([name, one]) => `${name}:${unorderedText(one)}`)
  return `{${members.sort().join()}}`
}
