/** Splits a drawing, so that a component can give its svg element classes and a name of its own. */
export function svgParts(markup: string): { viewBox: string; shapes: string } {
  const parts = /viewBox="([^"]+)"[^>]*>(.*)<\/svg>/s.exec(markup)
  return { viewBox: parts?.[1] ?? '', shapes: parts?.[2] ?? '' }
}
