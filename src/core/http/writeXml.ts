/** Null is an empty element, undefined none at all, and a list one element for each item. */
type XmlContent = string | number | boolean | null | undefined | object | readonly XmlContent[]

/**
 * The inverse of `readXml`: one element for each member, with "_" before an attribute and `__text`
 * for the text beside it. The result is plain ASCII. Names are written as they are, so they must not
 * come from outside.
 */
export function writeXml(record: object): string {
  return membersOf(record)
    .map(([name, content]) => writeElement(name, content))
    .join('')
}

function writeElement(name: string, content: XmlContent): string {
  if (Array.isArray(content)) {
    return content.map((item: XmlContent) => writeElement(name, item)).join('')
  }
  if (typeof content !== 'object' || content === null) {
    return `<${name}>${escapeXml(content)}</${name}>`
  }

  let attributes = ''
  let inner = ''
  for (const [key, member] of membersOf(content)) {
    if (key === '__text') inner += escapeXml(member)
    else if (key.startsWith('_')) attributes += ` ${key.slice(1)}="${escapeXml(member)}"`
    else inner += writeElement(key, member)
  }
  return `<${name}${attributes}>${inner}</${name}>`
}

function membersOf(record: object): [string, XmlContent][] {
  const members = Object.entries(record) as [string, XmlContent][]
  return members.filter(([, content]) => content !== undefined)
}

const ENTITIES: Record<string, string> = { '&': 'amp', '<': 'lt', '>': 'gt', '"': 'quot' }

function escapeXml(value: XmlContent): string {
  if (typeof value === 'object') return ''
  return String(value).replace(
    /[&<>"]|[^ -~]/gu,
    (sign) => `&${ENTITIES[sign] ?? `#${sign.codePointAt(0)}`};`,
  )
}
