const fragment = location.hash.slice(1)

/**
 * The deep-link key in the page address, as the app was opened. It is read while the code loads: the
 * router, once it runs, leads an address that it does not know to the home screen.
 */
export const pageKey = fragment && !fragment.startsWith('/') ? `/${fragment}` : fragment
