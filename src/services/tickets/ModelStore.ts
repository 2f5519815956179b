import { isRecord } from '@/core/isRecord'
import { nextTask } from '@/core/nextTask'
import { readJson } from '@/core/readJson'

/** Where a model's JSON text lies. */
export interface Shelf {
  /** Null when nothing has been stored yet. */
  read(): string | null | Promise<string | null>
  write(json: string): void | Promise<void>
}

const LONG_TEXT = 50_000

/** Each step over the text of hundreds of tickets gets a task of its own; a few are stored at once. */
export function breakBefore(textLength: number): Promise<void> | undefined {
  return textLength > LONG_TEXT ? nextTask() : undefined
}

/** Loads a model and writes it whenever one of its members has been replaced. */
export class ModelStore {
  private stored = new Map<string, unknown>()
  private textLength = 0
  private queue: Promise<unknown> = Promise.resolve()
  /** The shelf holds a text that could not be read. */
  private isUnread = false

  constructor(
    private readonly shelf: Shelf,
    private readonly model: () => object,
    /** Adds a stored record to what the model holds by then. */
    private readonly take: (stored: Record<string, unknown>) => void,
  ) {}

  /** Rejects when the text cannot be read. It stays where it is until there is something to store. */
  load(): Promise<void> {
    return this.read().finally(() => (this.stored = this.members()))
  }

  private async read(): Promise<void> {
    this.isUnread = true
    const json = await this.shelf.read()
    this.textLength = json?.length ?? 0
    const stored = readJson(json)
    if (isRecord(stored)) this.take(stored)
    else if (json !== null) throw new TypeError('the stored tickets are damaged')
    this.isUnread = false
  }

  /** One write at a time, of the model as it is when its turn comes: none can undo a later one. */
  save(): Promise<void> {
    const write = () => this.writeChanges()
    const saved = this.queue.then(write, write)
    this.queue = saved
    return saved
  }

  private async writeChanges(): Promise<void> {
    if (!this.hasChanged()) return
    // The safe may have failed only at the start. What is still unreadable now is given up.
    if (this.isUnread) await this.read().catch(() => {})
    await breakBefore(this.textLength)
    const members = this.members()
    const json = JSON.stringify(this.model())
    this.textLength = json.length
    await breakBefore(json.length)
    await this.shelf.write(json)
    this.stored = members
    this.isUnread = false
  }

  /** The push token comes anew at every start: it alone is no reason to write. */
  private hasChanged(): boolean {
    return [...this.members()].some(
      ([name, value]) => name !== 'firebaseToken' && this.stored.get(name) !== value,
    )
  }

  private members(): Map<string, unknown> {
    return new Map(Object.entries(this.model()))
  }
}
