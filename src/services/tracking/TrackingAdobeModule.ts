/*
 * Turns seven kinds of announcement, from the bus or from a framed page, into data-layer records.
 * Each handler gathers placeholder values at once and passes them to `prepare`, which finds the
 * map's entry for that kind, fills its model and emits `TRACKING-FIREBASE` a second later. While
 * the entry is lacking, the announcement stays in `waiting` and is tried again every five seconds.
 * All delays go through `later`, so that the end of the scope can cancel them together.
 */
import { onScopeDispose } from 'vue'
import { isRecord } from '@/core/isRecord'
import { logInfo } from '@/core/Logger'
import { BUS, useBus } from '@/core/events/viewBus'
import {
  interactionValues,
  pageValues,
  purchaseValues,
  verificationValues,
  type PlaceholderValues,
} from './dataLayerValues'
import { eventText, literalText, mapText, slot } from './fillMarks'
import { userValues } from './userValues'
import { useMapFile, type TrackingMap } from './useMapFile'

const RETRY_AFTER_MS = 5000
const DISPATCH_AFTER_MS = 1000

type Kind =
  | 'PAGE'
  | 'GA-TO-ADOBE-PAGE'
  | 'GA-TO-ADOBE-INTERACTION'
  | 'EVENT_INTERACTION'
  | 'INTERACTION'
  | 'ADOBE-PURCHASE'
  | 'VERIFICA_VINCITA'

/**
 * The values are taken when the event is announced, so a late dispatch still describes the player
 * and page of that moment.
 */
interface Announced {
  kind: Kind
  values: PlaceholderValues
  extra: unknown
}

/** `tracking-adobe-module-1`: fills the data-layer record of each page, interaction and purchase. */
export class TrackingAdobeModule {
  private map: TrackingMap = {}
  private readonly waiting: Announced[] = []
  private readonly timers = new Set<ReturnType<typeof setTimeout>>()

  /** Ends with the scope in which it is called. */
  start(): void {
    useBus('TRACKING-ADOBE-PAGE', (name: unknown, extra?: unknown) =>
      this.prepare({ kind: 'PAGE', values: { ...userValues(), $PAGENAME$: name }, extra }),
    )
    useBus('TRACKING-GA-TO-ADOBE-PAGE', (page: unknown, extra?: unknown) =>
      this.prepare({ kind: 'GA-TO-ADOBE-PAGE', values: pageValues(page), extra }),
    )
    useBus('TRACKING-GA-TO-ADOBE-INTERACTION', (interaction: unknown, extra?: unknown) =>
      this.prepare({
        kind: 'GA-TO-ADOBE-INTERACTION',
        values: interactionValues(interaction),
        extra,
      }),
    )
    useBus('TRACKING-ADOBE-EVENT-INTERACTION', (interaction: unknown, extra?: unknown) =>
      this.prepare({ kind: 'EVENT_INTERACTION', values: interactionValues(interaction), extra }),
    )
    useBus('TRACKING-ADOBE-INTERACTION', (name: unknown, extra?: unknown) =>
      this.prepare({ kind: 'INTERACTION', values: { $INTERACTIONNAME$: name }, extra }),
    )
    useBus('TRACKING-ADOBE-PURCHASE', (purchase: unknown, extra?: unknown) =>
      this.prepare({ kind: 'ADOBE-PURCHASE', values: purchaseValues(purchase), extra }),
    )
    useBus('TRACKING-ADOBE-VV', (product: unknown, codeType?: unknown, isWinning?: unknown) =>
      this.prepare({
        kind: 'VERIFICA_VINCITA',
        values: verificationValues(product, codeType, isWinning),
        extra: undefined,
      }),
    )
    useBus('POST-MESSAGE-TRACKING-ADOBE', ({ data }) => this.relay(data))
    useMapFile('fileTrackingDataAdobe', (map) => (this.map = map), 'VIEW-DATA-TRACKING-ADOBE')
    // Without this, waiting events would go on rescheduling themselves after the scope has ended.
    onScopeDispose(() => this.timers.forEach(clearTimeout))
  }

  /** What a framed page reports of itself. */
  private relay(data: unknown): void {
    if (!isRecord(data) || !isRecord(data.attr)) return
    const name = data.attr.$INTERACTIONNAME$
    const extra = data.options
    if (data.type === 'INTERACTION') {
      this.prepare({ kind: 'INTERACTION', values: { $INTERACTIONNAME$: name }, extra })
    }
    if (data.type === 'MSITE-INTERACTION') {
      // The one name a frame sends serves as both type and name when it isn't a record.
      this.prepare({ kind: 'EVENT_INTERACTION', values: interactionValues(name), extra })
    }
  }

  /** Without an entry for its kind, an event tries again for as long as the app runs. */
  private prepare(event: Announced): void {
    const entry = this.map[event.kind]
    if (!isRecord(entry)) {
      this.waiting.push(event)
      // Each waiting event has its own timer and each timer takes the head of the queue, so equal
      // delays keep the order of arrival. An event announced at 0 s whose entry arrives at 7 s is
      // tried at 5 s and 10 s and sent at 11 s.
      this.later(RETRY_AFTER_MS, () => {
        const first = this.waiting.shift()
        if (first) this.prepare(first)
      })
      return
    }
    try {
      const data = fillModel(entry, event)
      const action = eventText(entry.ACTION)
      // An entry without an action sends nothing, though its model has been filled.
      if (action) {
        this.later(DISPATCH_AFTER_MS, () => BUS.emit('TRACKING-FIREBASE', { action, data }))
      }
    } catch (error) {
      // A model that can't be filled or parsed is logged and given up; only a missing entry leads
      // to another try.
      logInfo('tracking-adobe-module-1', event.kind, error)
    }
  }

  private later(delayMs: number, task: () => void): void {
    const timer = setTimeout(() => {
      // Removed before the task runs, so the set holds just the timers still pending, including
      // one that the task itself may add.
      this.timers.delete(timer)
      task()
    }, delayMs)
    this.timers.add(timer)
  }
}

/** Fills the first occurrence of each mark and no other: the maps are written for that. */
function fillModel({ MODEL, DATA }: TrackingMap, { values, extra }: Announced): TrackingMap {
  let text = JSON.stringify(MODEL)
  // The order of `values` matters, since text put in for one placeholder may contain the mark of a
  // later one.
  for (const [placeholder, value] of Object.entries(values)) {
    const translation = findTranslation(DATA, placeholder, eventText(value))
    // An empty translation still counts as one. Without a translation the raw value goes in, and
    // `continue` skips the extras.
    if (translation === undefined) {
      text = text.replace(placeholder, () => literalText(value))
      continue
    }
    text = text.replace(placeholder, () => mapText(translation))
    // The extras fill slots that a translation may have brought in. They run again after each
    // translated value, so a repeated slot gets one more occurrence filled each time.
    for (const [name, extraValue] of Object.entries(isRecord(extra) ? extra : {})) {
      text = text.replace(slot(name), () => literalText(extraValue))
    }
  }
  return JSON.parse(text) as TrackingMap
}

function findTranslation(tables: unknown, placeholder: string, value: string): string | undefined {
  const table = isRecord(tables) ? tables[placeholder] : undefined
  // `Object.hasOwn` matters because the value comes from the event: one like `constructor` must
  // not find an inherited member. An entry that isn't a string counts as no translation.
  const text = isRecord(table) && Object.hasOwn(table, value) ? table[value] : undefined
  return typeof text === 'string' ? text : undefined
}
