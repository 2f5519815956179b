/** Null for a broken text: the parser would hand out a document that tells of the error. */
export function parseXml(text: string): XMLDocument | null {
  const document = new DOMParser().parseFromString(text, 'text/xml')
  return document.querySelector('parsererror') ? null : document
}
