/// <reference types="vite/client" />

interface ImportMetaEnv {
  /** "true" in the build that talks to the local operator on the page's own origin. */
  readonly VITE_LOCAL_OPERATOR?: string
  /** Origin of the game service host, without a trailing slash. */
  readonly VITE_HOST_SERVICE?: string
  /** Origin of the resource host, without its "/app/" folder. */
  readonly VITE_RESOURCE_SITE?: string
  readonly VITE_SCRATCH_TICKET_SITE?: string
  readonly VITE_VERIFICATION_HOST?: string
  readonly VITE_DRAW_INFORMATION_SITE?: string
  /** Origin of the national lottery's services. */
  readonly VITE_NATIONAL_LOTTERY_HOST?: string
  /** Origin of the national lottery's receipts. */
  readonly VITE_NATIONAL_LOTTERY_TICKET_SITE?: string
  readonly VITE_STREAMING_SITE?: string
  readonly VITE_STREAM_IDENTIFIER?: string
  /** Cloud project: the seven-field web configuration as JSON text. */
  readonly VITE_CLOUD_CONFIGURATION?: string
  readonly VITE_ANALYTICS_ORGANISATION?: string
}
