import { isRecord } from '@/core/isRecord'
import { nextTask } from '@/core/nextTask'
import { sharedQueue, watchOtherTabs } from '@/core/otherTabs'
import { readJson } from '@/core/readJson'

/** Where a model lies in the local storage, and in which form. */
export interface Shelf {
  readonly key: string
  /** The stored text as JSON. */
  open(text: string): string | Promise<string>
  /** The JSON as the text to store. */
  seal(json: string): string | Promise<string>
}

const LONG_TEXT = 50_000

/** Each step over the text of hundreds of tickets gets a task of its own; a few are stored at once. */
export function breakBefore(textLength: number): Promise<void> | undefined {
  return textLength > LONG_TEXT ? nextTask() : undefined
}

/** Loads a model, writes it whenever one of its members has been replaced, and follows other tabs. */
export class ModelStore {
  /** The members as they were last read or written. */
  private stored = new Map<string, unknown>()
  /** What the model holds. Another text was unreadable so far, or another tab has written it. */
  private text: string | null = null
  private readonly takeTurn: ReturnType<typeof sharedQueue>

  constructor(
    private readonly shelf: Shelf,
    private readonly model: () => object,
    /** Brings a stored record into the model. Of its `unsaved` members it keeps what is new. */
    private readonly take: (stored: Record<string, unknown>, unsaved: ReadonlySet<string>) => void,
  ) {
    this.takeTurn = sharedQueue(shelf.key)
  }

  /** Rejects when the text cannot be read. It stays where it is until there is something to store. */
  load(): Promise<void> {
    this.stored = this.members()
    const read = () => this.takeTurn(() => this.read())
    watchOtherTabs([this.shelf.key], () => void read().catch(() => {})) // the next save tries again
    return read()
  }

  /** One write at a time, of the model as it is when its turn comes: none can undo a later one. */
  save(): Promise<void> {
    return this.takeTurn(() => this.writeChanges())
  }

  private async read(): Promise<void> {
    const text = localStorage.getItem(this.shelf.key)
    if (text === null || text === this.text) return
    const stored = readJson(await this.shelf.open(text))
    if (!isRecord(stored)) throw new TypeError('the stored tickets are damaged')

    const unsaved = this.unsavedMembers()
    this.take(stored, unsaved)
    for (const [name, value] of this.members()) {
      if (!unsaved.has(name)) this.stored.set(name, value)
    }
    this.text = text
  }

  private async writeChanges(): Promise<void> {
    // The push token comes anew at every start: it alone is no reason to write.
    if ([...this.unsavedMembers()].every((name) => name === 'firebaseToken')) return
    // The safe may have failed only at the start. What is still unreadable now is given up.
    await this.read().catch(() => {})
    await breakBefore(this.text?.length ?? 0)
    const members = this.members()
    const json = JSON.stringify(this.model())
    await breakBefore(json.length)
    const text = await this.shelf.seal(json)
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
