/** Of the place that the row and its heading take on the home before they have come. */
export const NOW_LIST_GAMES_HEIGHT = 'calc(164px + 19 * var(--step))'
