import { parseXml } from './parseXml'

/** An attribute is a member with a leading "_"; text beside attributes is `__text`. */
export interface XmlRecord {
  [name: string]: XmlValue
}

/** An element with neither attributes nor children is its text; repeated elements are a list. */
type XmlValue = string | XmlRecord | XmlValue[]

/** Reads a document into a record with its root as the only member; throws when it is none. */
export function readXml(source: string | XMLDocument): XmlRecord {
  const root = (typeof source === 'string' ? parseXml(source) : source)?.documentElement
  if (!root) throw new TypeError('unreadable XML')
  return { [root.tagName]: readElement(root) }
}

function readElement(element: Element): XmlValue {
  const record: XmlRecord = {}
  const hasAttributes = element.hasAttributes()
  if (hasAttributes) for (const { name, value } of element.attributes) record[`_${name}`] = value

  // From sibling to sibling: the lists of children that the document keeps are slow to walk.
  for (let child = element.firstElementChild; child; child = child.nextElementSibling) {
    const value = readElement(child)
    const earlier = record[child.tagName]
    if (earlier === undefined) record[child.tagName] = value
    else if (Array.isArray(earlier)) earlier.push(value)
    else record[child.tagName] = [earlier, value]
  }

  if (element.firstElementChild) return record
  const text = element.textContent.trim()
  if (!hasAttributes) return text
  return text ? { ...record, __text: text } : record
}

/** One element and many read alike, and none as an empty list. */
export function listOf<Value>(value: Value | readonly Value[] | undefined): readonly Value[] {
  if (value === undefined) return []
  return Array.isArray(value) ? (value as readonly Value[]) : [value as Value]
}

/** The text of an element, whether or not it has attributes; "" when there is none. */
export function textOf(value: unknown): string {
  if (typeof value === 'string') return value
  if (typeof value === 'number') return String(value)
  const text = typeof value === 'object' && value !== null && '__text' in value && value.__text
  return typeof text === 'string' ? text : ''
}
