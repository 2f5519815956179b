/** Of the place that the row and its heading take on the home before they have come. */
export const QUICK_GAMES_HEIGHT = 'calc(285px + 55 * var(--step))'
