/// <reference types="vite/client" />

interface ImportMetaEnv {
  /** Only "true" makes the build that talks to the local operator on the page's own origin. */
  readonly VITE_LOCAL_OPERATOR?: string
  /** The version of this build, as "9.3". */
  readonly VITE_RELEASE?: string
  /** Origin of the game service host. */
  readonly VITE_HOST_SERVICE?: string
  /** Origin of the resource host, without its "/app/" folder. */
  readonly VITE_RESOURCE_SITE?: string
  /** The app itself asks nothing here; it only names this origin to partners' framed games. */
  readonly VITE_SCRATCH_TICKET_SITE?: string
  /** Origin of the older check of scratch tickets; urlRemoteVerificaVincitaSF has the newer. */
  readonly VITE_VERIFICATION_HOST?: string
  /** Origin of the Marbo bulletin, and of the subscriptions to notifications of draws. */
  readonly VITE_DRAW_INFORMATION_SITE?: string
  /** Origin of the national lottery's services. */
  readonly VITE_NATIONAL_LOTTERY_HOST?: string
  /** Origin of the national lottery's receipts. */
  readonly VITE_NATIONAL_LOTTERY_TICKET_SITE?: string
  /** Host name in the QR codes of the national lottery's tickets. */
  readonly VITE_NATIONAL_LOTTERY_QR_HOST?: string
  /** Two letters and four digits. */
  readonly VITE_QUICK_PLAY_POINT_OF_SALE?: string
  /** Sent as the header "hdrprm" with the check of a scratch ticket. */
  readonly VITE_SCRATCH_TICKET_HEADER?: string
  /** Origin of live streams by subscription and, unless homeConfig.json names it, their player. */
  readonly VITE_STREAMING_SITE?: string
  /** The live 10eMarbo stream, unless homeConfig.json names it: 32 hexadecimal digits. */
  readonly VITE_STREAM_IDENTIFIER?: string
  /** Cloud project: the seven-field web configuration as JSON text. */
  readonly VITE_CLOUD_CONFIGURATION?: string
  readonly VITE_ANALYTICS_ORGANISATION?: string
}
