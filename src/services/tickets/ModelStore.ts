import { isRecord } from '@/core/isRecord'
import { nextTask } from '@/core/nextTask'
import { sharedQueue, watchOtherTabs } from '@/core/otherTabs'
import { readJson } from '@/core/readJson'
import { settledWithin } from '@/core/settledWithin'

/** Where a model lies in the local storage, and in which form. */
export interface Shelf {
  readonly key: string
  /** The stored text as JSON. */
  open(text: string): string | Promise<string>
  /** The JSON as the text to store. */
  seal(json: string): string | Promise<string>
}

const LONG_TEXT = 50_000
/** For the device's safe, which may be slow, or never answer. */
const LONGEST_WAIT_MS = 5_000
/** A text whose key is lost for good looks like one whose key comes back. */
const MOST_UNREAD_TEXTS = 3

/** Each step over the text of hundreds of tickets gets a task of its own; a few are stored at once. */
export function breakBefore(textLength: number): Promise<void> | undefined {
  return textLength > LONG_TEXT ? nextTask() : undefined
}

/**
 * Loads a model, writes it whenever one of its members has been replaced, and follows other tabs. A
 * text that cannot be read is set aside until the start at which it can.
 */
export class ModelStore {
  /** The members as they were last read or written. */
  private stored = new Map<string, unknown>()
  /** What the model holds. Another text has been written by another tab. */
  private text: string | null = null
  private readonly unreadKey: string
  private readonly takeTurn: ReturnType<typeof sharedQueue>

  constructor(
    private readonly shelf: Shelf,
    private readonly model: () => object,
    /** Brings a stored record into the model. Of its `unsaved` members it keeps what is new. */
    private readonly take: (stored: Record<string, unknown>, unsaved: ReadonlySet<string>) => void,
  ) {
    this.unreadKey = `${shelf.key}-unread`
    this.takeTurn = sharedQueue(shelf.key)
  }

  load(): Promise<void> {
    this.stored = this.members()
    const read = () => this.takeTurn(() => this.read())
    watchOtherTabs([this.shelf.key], () => void read().catch(() => {})) // the next save tries again
    const loaded = read()
    for (const text of this.unreadTexts()) void this.recover(text, this.open(text))
    return loaded
  }

  /** One write at a time, of the model as it is when its turn comes: none can undo a later one. */
  save(): Promise<void> {
    return this.takeTurn(() => this.writeChanges())
  }

  /** Rejects when the storage has no room to set an unreadable text aside: it stays where it is. */
  private async read(): Promise<void> {
    const text = localStorage.getItem(this.shelf.key)
    if (text === null || text === this.text) return
    const opening = this.open(text)
    const stored = await inTime(opening)
    if (!stored) {
      this.setAside(text)
      return void this.recover(text, opening)
    }

    const unsaved = this.unsavedMembers()
    this.take(stored, unsaved)
    for (const [name, value] of this.members()) {
      if (!unsaved.has(name)) this.stored.set(name, value)
    }
    this.text = text
  }

  private async open(text: string): Promise<Record<string, unknown>> {
    const stored = readJson(await this.shelf.open(text))
    if (!isRecord(stored)) throw new TypeError('the stored tickets are damaged')
    return stored
  }

  private setAside(text: string): void {
    const texts = [...this.unreadTexts().filter((other) => other !== text), text]
    // The first one holds the most: after it, each start has begun with an empty model.
    if (texts.length > MOST_UNREAD_TEXTS) texts.splice(1, 1)
    this.keepUnread(texts)
    localStorage.removeItem(this.shelf.key)
  }

  /** Adds what a text that was set aside holds, as soon as it has been opened. */
  private async recover(text: string, opening: Promise<Record<string, unknown>>): Promise<void> {
    try {
      const stored = await opening
      await this.takeTurn(async () => {
        if (!this.unreadTexts().includes(text)) return // another tab was quicker
        this.take(stored, new Set(this.members().keys()))
        await this.writeChanges()
        this.keepUnread(this.unreadTexts().filter((other) => other !== text))
      })
    } catch {
      // the next start tries again
    }
  }

  private unreadTexts(): string[] {
    const texts = readJson(localStorage.getItem(this.unreadKey))
    return Array.isArray(texts) ? texts.map(String) : []
  }

  private keepUnread(texts: readonly string[]): void {
    if (texts.length > 0) localStorage.setItem(this.unreadKey, JSON.stringify(texts))
    else localStorage.removeItem(this.unreadKey)
  }

  private async writeChanges(): Promise<void> {
    // The push token comes anew at every start: it alone is no reason to write.
    if ([...this.unsavedMembers()].every((name) => name === 'firebaseToken')) return
    await this.read()
    await breakBefore(this.text?.length ?? 0)
    const members = this.members()
    const json = JSON.stringify(this.model())
    await breakBefore(json.length)
    const text = await inTime(this.shelf.seal(json))
    if (text === undefined) throw new Error('the tickets could not be sealed')
    localStorage.setItem(this.shelf.key, text)
    this.text = text
    this.stored = members
  }

  private unsavedMembers(): Set<string> {
    const changed = [...this.members()].filter(([name, value]) => this.stored.get(name) !== value)
    return new Set(changed.map(([name]) => name))
  }

  private members(): Map<string, unknown> {
    return new Map(Object.entries(this.model()))
  }
}

/** Undefined when the work fails or takes too long. */
async function inTime<Result>(work: Result | Promise<Result>): Promise<Result | undefined> {
  let result: Result | undefined
  const noted = Promise.resolve(work).then((value) => void (result = value))
  await settledWithin(LONGEST_WAIT_MS, noted)
  return result
}
