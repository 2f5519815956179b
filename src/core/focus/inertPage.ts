/** Where the browser doesn't know `inert`, Vue writes a false binding as the text "false". */
export const INERT = '[inert]:not([inert="false"])'

/** What is inert for the sake of a box. What a template has made inert is left to that template. */
const covered = new Set<Element>()
let observer: MutationObserver | undefined

/** Reports whatever may put something new beside a box, or take the focus out of it. */
export function watchPage(onChange: () => void): () => void {
  observer = new MutationObserver((changes) => {
    leaveToTemplates(changes)
    onChange()
  })
  observer.observe(document.body, {
    subtree: true,
    childList: true,
    attributeFilter: ['inert', 'disabled'],
  })
  return () => observer?.disconnect()
}

/** Makes everything inert but the box and the elements that hold it; without a box, nothing. */
export function inertAround(box: Element | undefined): void {
  leaveToTemplates(observer?.takeRecords())
  const around = box ? elementsAround(box) : []
  for (const element of covered) {
    if (around.includes(element)) continue
    element.removeAttribute('inert')
    covered.delete(element)
  }
  for (const element of around) {
    if (element.matches(INERT)) continue
    element.setAttribute('inert', '')
    covered.add(element)
  }
  observer?.takeRecords() // our own changes
}

/** A box that has left with its screen, though it is still open, must not lock the next one. */
export function isAvailable(box: Element): boolean {
  leaveToTemplates(observer?.takeRecords())
  const isShelved = lineage(box).some((element) => element.matches(INERT) && !covered.has(element))
  return box.isConnected && !isShelved && box.getClientRects().length > 0
}

/** The element and those that hold it, from the inside out, without `body`. */
export function lineage(element: Element): Element[] {
  const parent = element.parentElement
  return parent && parent !== document.body ? [element, ...lineage(parent)] : [element]
}

function elementsAround(box: Element): Element[] {
  return lineage(box).flatMap((element) =>
    [...(element.parentElement?.children ?? [])].filter((sibling) => sibling !== element),
  )
}

function leaveToTemplates(changes: readonly MutationRecord[] = []): void {
  for (const { attributeName, target } of changes) {
    if (attributeName === 'inert') covered.delete(target as Element)
  }
}
