/** How the slides stand in the row. Lengths are pixels. */
export interface CarouselOptions {
  /** May be a fraction, so that the next slide peeps in. */
  slidesPerView?: number
  spaceBetween?: number
  /** From the screen's side to the first slide, and from the last slide to the other side. */
  slidesOffsetBefore?: number
  slidesOffsetAfter?: number
  /** Endless, as long as the slides fill the row. */
  loop?: boolean
}
