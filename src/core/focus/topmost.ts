import { lineage } from './inertPage'

/**
 * The box that is drawn over the others, which need not be the one opened last. The styles decide:
 * a tap goes through what is inert, and would reach a box that the player cannot see.
 */
export function topmost(boxes: readonly HTMLElement[]): HTMLElement | undefined {
  return [...boxes].sort((a, b) => layerOf(a) - layerOf(b) || (follows(a, b) ? 1 : -1)).at(-1)
}

/** In the order of the document. */
export function follows(node: Node, other: Node): boolean {
  return Boolean(other.compareDocumentPosition(node) & Node.DOCUMENT_POSITION_FOLLOWING)
}

/** The outermost number counts: the inner ones only order what stands inside it. */
function layerOf(box: Element): number {
  const numbers = lineage(box).map((element) => Number(getComputedStyle(element).zIndex))
  return numbers.filter(Boolean).at(-1) ?? 0
}
