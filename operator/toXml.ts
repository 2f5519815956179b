import { XMLBuilder } from 'fast-xml-parser'

const builder = new XMLBuilder({
  ignoreAttributes: false,
  attributeNamePrefix: '_',
  suppressBooleanAttributes: false,
})

/** Members with a leading "_" become attributes, "#text" the text beside them. */
export function toXml(document: object): string {
  return builder.build(document)
}
