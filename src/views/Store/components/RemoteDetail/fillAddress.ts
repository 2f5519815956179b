/** Fills the "$NAME" places of an address; no value can add a parameter or fill another's place. */
export function fillAddress(template: string, values: Record<string, string | number>): string {
  return template.replace(/\$([A-Z]+)/g, (place, name: string) =>
    Object.hasOwn(values, name) ? encodeURIComponent(values[name]!) : place,
  )
}
