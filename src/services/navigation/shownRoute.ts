/** What the platform history tells of the shown route; sections may lie on top of it. */
export function shownRoute(): { position: number; below?: string } {
  const entry = (history.state ?? {}) as {
    position?: number
    routePosition?: number
    below?: string
  }
  return { position: entry.routePosition ?? entry.position ?? 0, below: entry.below }
}
