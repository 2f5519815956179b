import { PLATFORM_CODES, type PlatformName } from '@/core/constants'
import { listOf, textOf } from '@/core/http/readXml'
import { isRecord } from '@/core/isRecord'
import { isPlatform } from './retailerRecord'

/** What a captcha login says of one platform. */
interface PlatformResult {
  platform: PlatformName
  isLoggedIn: boolean
  isRegistered: boolean
  token: string
  saldoContoGioco: unknown
}

/** The one answer for all platforms of a captcha retailer. */
export interface CaptchaAnswer {
  /** "needOTP" when the retailer waits for a one-time code. */
  code: string
  codiceRisultato: string
  descrizioneRisultato: string
  idContoGioco: string
  nickname: string
  platforms: readonly PlatformResult[]
  /** The player is logged in somewhere; a registration can be refused without losing that. */
  _skip_registato?: true
}

export function readCaptchaAnswer(body: unknown): CaptchaAnswer {
  if (!isRecord(body)) throw new TypeError('unreadable login answer')
  const codiceRisultato = textOf(body.codiceRisultato)
  return {
    code: body.needOTP ? 'needOTP' : codiceRisultato,
    codiceRisultato,
    descrizioneRisultato: textOf(body.descrizioneRisultato),
    idContoGioco: textOf(body.idContoGioco),
    nickname: textOf(body.nickname),
    platforms: listOf<unknown>(body.platforms ?? []).flatMap(readPlatformResult),
  }
}

/** A platform that the app doesn't know counts as absent. */
function readPlatformResult(entry: unknown): PlatformResult[] {
  if (!isRecord(entry)) return []
  const wireCode = textOf(entry.tipologia)
  const platform = Object.hasOwn(PLATFORM_CODES, wireCode)
    ? PLATFORM_CODES[wireCode as keyof typeof PLATFORM_CODES]
    : undefined
  if (!isPlatform(platform)) return []
  return [
    {
      platform,
      isLoggedIn: entry.esito === 'OK',
      isRegistered: entry.registrato !== false,
      token: textOf(entry.token),
      saldoContoGioco: entry.saldoContoGioco,
    },
  ]
}

export function isAccepted({ code, platforms }: CaptchaAnswer): boolean {
  return (
    /^[1-4]$/.test(code) &&
    platforms.some(({ isLoggedIn, isRegistered }) => isLoggedIn || !isRegistered)
  )
}
