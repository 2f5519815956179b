/**
 * The texts of the maps hold placeholders ("$NAME$") and slots ("<name>"). They are filled in the JSON
 * text of a record, so whatever goes in is written as a part of JSON text.
 */
export function mapText(text: string): string {
  return JSON.stringify(text).slice(1, -1)
}

/**
 * A value of an event. Its own "$", "<" and ">" go in as character codes: a value that looks like a
 * placeholder would otherwise be taken for one while the next values are filled in.
 */
export function literalText(value: unknown): string {
  return mapText(eventText(value)).replace(
    /[$<>]/g,
    (mark) => `\\u${mark.charCodeAt(0).toString(16).padStart(4, '0')}`,
  )
}

export function slot(name: string): string {
  return `<${mapText(name)}>`
}

/** What is neither a text nor written as one leaves its place empty. */
export function eventText(value: unknown): string {
  return value === undefined || (typeof value === 'object' && value !== null) ? '' : String(value)
}
