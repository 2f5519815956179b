/** Despite its name it counts one further. */
export function onlynumber(value: number): number {
  return value + 1
}

/** Fills the first "%@" of the text. */
export function stringReplace(text: string, value?: string | number | null): string {
  if (value === undefined || value === null || value === '') return text
  return text.replace('%@', () => String(value))
}

/** The minutes and seconds of a countdown in words: 125 gives "2 minuti e 5 secondi". */
export function secondsToLong(countSeconds?: number | null): string | 0 {
  if (!countSeconds) return 0
  const minutes = Math.floor(countSeconds / 60) % 60
  const seconds = Math.floor(countSeconds) % 60

  const minutesText = minutes > 0 ? `${minutes} ${minutes === 1 ? 'minuto' : 'minuti'} ` : ''
  const secondsText = seconds > 0 ? `${seconds} ${seconds === 1 ? 'secondo' : 'secondi'}` : ''
  return `${minutesText}${minutesText && secondsText ? 'e ' : ''}${secondsText}`
}
