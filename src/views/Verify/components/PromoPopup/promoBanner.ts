/** A promotion of online retailers, as the file of a verification lists it. */
export interface PromoBanner {
  enabled?: boolean
  image?: string
  title?: string
  text?: string
  button?: PromoAction & { title?: string }
  /** Seconds, counted from 1. */
  scheduler?: { time: number }
  /** Members beside the code are for the page that the button opens. */
  promoRetailers: readonly PromoRetailer[]
}

export interface PromoAction {
  type?: string
  /** A deep-link key, or the address of a page. */
  target?: string
}

export interface PromoRetailer {
  retailerCode: string
}

/** The screen that shows the result adds how the popup reports itself. */
export interface TrackedPromoBanner extends PromoBanner {
  tracking: { eventName: string; name: string; type: string }
}
