/** The parameters of the page address. */
export function getUrlVars(): Record<string, string> {
  return getUrlVarsFromString(location.search)
}

/** The parameters that the embedding page was opened with, or our own when there is none. */
export function getUrlIFrameVars(): Record<string, string> {
  const isFramed = window.self !== window.top
  return getUrlVarsFromString(isFramed ? document.referrer : location.href)
}

/** Values stay percent-encoded; encoded tags and bracketed stretches are cut out of them. */
export function getUrlVarsFromString(address: string): Record<string, string> {
  const pairs = address.matchAll(/[?&]+([^=&]+)=([^&]*)/g)
  return Object.fromEntries(
    [...pairs].map(([, name = '', value = '']) => [
      name,
      value.replace(/%3C.*?%3E/g, '').replace(/\(.*?\)/g, ''),
    ]),
  )
}

/** Those page parameters whose names are asked for, as a record and as a query text. */
export function getParamsData(
  names: readonly string[],
): { obj: Record<string, string>; qs: string } | false {
  const found = Object.entries(getUrlVars()).filter(([name]) => names.includes(name))
  if (found.length === 0) return false
  return {
    obj: Object.fromEntries(found),
    qs: found.map(([name, value]) => `${name}=${value}`).join('&'),
  }
}

export function collaudoTest(): boolean {
  return Boolean(getUrlIFrameVars().collaudo)
}

export function checkNameCookie(name: string): boolean {
  return document.cookie.includes(name)
}

/** The value of the cookie as it is stored, "" when there is none. */
export function gtCookie(name: string): string {
  const start = `${name}=`
  const entries = document.cookie.split(';').map((entry) => entry.trimStart())
  return entries.find((entry) => entry.startsWith(start))?.slice(start.length) ?? ''
}

export function checkUserAgent(text: string): boolean {
  return navigator.userAgent.toLowerCase().includes(text.toLowerCase())
}
