import { onScopeDispose } from 'vue'

const PROBE_PX = 100
/** Lower screens keep only what a step cannot do without in sight; so do those with large text. */
const SHORT_PX = 700
/** A small phone with text at 130 % is still wider, a large one at 175 % no more. */
const NARROW_PX = 245

/**
 * A web view enlarges all text by the factor that the player has set on the phone, and no unit or
 * query of a style tells it. So it is measured: styles read it as `--text-zoom`. On the page
 * `is-short` says that little text fits above each other, and `is-narrow` beside each other.
 */
export function useTextZoom() {
  const page = document.documentElement
  const probe = document.createElement('span')
  probe.textContent = '0'
  probe.setAttribute('aria-hidden', 'true')
  probe.style.cssText = `position: fixed; top: 0; visibility: hidden; font-size: ${PROBE_PX}px; line-height: 1`
  document.body.append(probe)

  let knownZoom = 1
  const observer = new ResizeObserver(() => {
    const zoom = probe.offsetHeight / PROBE_PX
    if (zoom !== knownZoom) page.style.setProperty('--text-zoom', String(zoom))
    knownZoom = zoom
    page.classList.toggle('is-short', page.clientHeight / zoom < SHORT_PX)
    page.classList.toggle('is-narrow', page.clientWidth / zoom < NARROW_PX)
  })
  observer.observe(probe)
  observer.observe(page)

  onScopeDispose(() => {
    observer.disconnect()
    probe.remove()
  })
}
