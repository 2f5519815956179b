const fragment = location.hash.slice(1)

/**
 * The deep-link key in the page address, as the app was opened: the router leads an address that it
 * does not know to the home screen, so this file is evaluated before it.
 */
export const pageKey = fragment && !fragment.startsWith('/') ? `/${fragment}` : fragment
