interface DraggedRow {
  /** Holds the row at this scroll position, off its places to stop. */
  holdAt: (left: number) => void
  letGo: (direction: number) => void
}

const CLICK_DISTANCE = 6

/** A mouse draws the row along as a finger does: browsers leave that to the page. */
export function useMouseDrag({ holdAt, letGo }: DraggedRow) {
  let start: { x: number; left: number } | undefined
  let direction = 0

  return {
    pointerdown({ pointerType, button, clientX, currentTarget }: PointerEvent) {
      if (pointerType !== 'mouse' || button !== 0) return
      start = { x: clientX, left: (currentTarget as HTMLElement).scrollLeft }
      direction = 0
    },
    pointermove({ clientX, pointerId, currentTarget }: PointerEvent) {
      if (!start) return
      const distance = start.x - clientX
      if (!direction && Math.abs(distance) < CLICK_DISTANCE) return
      // From here on the card under the mouse gets no click.
      if (!direction) (currentTarget as HTMLElement).setPointerCapture(pointerId)
      direction = Math.sign(distance) || direction
      holdAt(start.left + distance)
    },
    pointerup: end,
    pointerleave: end,
  }

  function end() {
    start = undefined
    if (direction) letGo(direction)
    direction = 0
  }
}
