import { createHash } from 'node:crypto'

type Document = () => unknown

/** By source. Every start of the app asks for them all, and the video player is long. */
const knownDigests = new Map<string, string>()

/** The documents that can be changed while the operator runs, and the code that the app downloads. */
export class Resources {
  private documents = new Map<string, { read: Document; changes: unknown[] }>()
  private code = new Map<string, string>()

  addDocument(name: string, read: Document) {
    this.documents.set(name, { read, changes: [] })
  }

  documentNames(): string[] {
    return [...this.documents.keys()].sort()
  }

  document(name: string): unknown {
    const document = this.documents.get(name)
    return document?.changes.reduce(merge, document.read())
  }

  /** Lays a record over the document: members are replaced one by one, null removes one. */
  change(name: string, change: unknown) {
    const document = this.documents.get(name)
    if (!document) throw new RangeError(`resources: there is no document ${name}`)
    if (!isPlainRecord(change)) throw new TypeError('resources: a change is a record')
    document.changes.push(change)
  }

  addCode(address: string, source: string) {
    this.code.set(address, source)
  }

  /** The digests by which the app knows the code that it may run. */
  digests(): Record<string, string> {
    return Object.fromEntries(
      [...this.code].map(([address, source]) => [address, digestOf(source)]),
    )
  }

  clear() {
    this.documents.clear()
    this.code.clear()
  }
}

function digestOf(source: string): string {
  const digest =
    knownDigests.get(source) ?? `sha256-${createHash('sha256').update(source).digest('base64')}`
  knownDigests.set(source, digest)
  return digest
}

function merge(target: unknown, change: unknown): unknown {
  if (!isPlainRecord(change)) return change
  const merged: Record<string, unknown> = isPlainRecord(target) ? { ...target } : {}
  for (const [name, value] of Object.entries(change)) {
    if (value === null) delete merged[name]
    else merged[name] = merge(merged[name], value)
  }
  return merged
}

function isPlainRecord(value: unknown): value is Record<string, unknown> {
  return typeof value === 'object' && value !== null && !Array.isArray(value)
}
