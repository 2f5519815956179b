/**
 * Where this build finds its servers. The ".example" names stand until a deployment sets its own,
 * so that a build without settings never calls anybody.
 */
interface Deployment {
  /** Compared as a number with what the operator requires: 9.10 would be less than 9.2. */
  release: number
  hostService: string
  /** The resource host's site, without the "/app/" folder that holds the app's files. */
  resourceSite: string
  hostResource: string
  scratchTicketSite: string
  verificationHost: string
  drawInformationSite: string
  /** Knows the tickets that a player has bought of the national lottery. */
  nationalLotteryHost: string
  /** Has the pictures of the national lottery's tickets, and their receipts. */
  nationalLotteryTicketSite: string
  /** A QR code whose text names this host is a ticket of the national lottery. */
  nationalLotteryQrHost: string
  /** The point of sale whose proposals the quick play sells. */
  quickPlayPointOfSale: string
  /** The word by which the scratch-ticket service knows the app; without one no header carries it. */
  scratchTicketHeader: string | undefined
  /** Serves the live draw streams and the player that is loaded to show them. */
  streamingSite: string
  /** The live 10eMarbo stream: 32 hexadecimal digits. */
  streamIdentifier: string
  analyticsOrganisation: string
  cloud: CloudWebConfiguration
}

export interface CloudWebConfiguration {
  apiKey: string
  authDomain: string
  databaseURL: string
  projectId: string
  storageBucket: string
  messagingSenderId: string
  appId: string
}

const NO_CLOUD_PROJECT: CloudWebConfiguration = {
  apiKey: '',
  authDomain: '',
  databaseURL: '',
  projectId: '',
  storageBucket: '',
  messagingSenderId: '',
  appId: '',
}

function readDeployment(settings: ImportMetaEnv): Deployment {
  // The local operator serves the page itself and stands in for every host.
  const ownOrigin = settings.VITE_LOCAL_OPERATOR === 'true' ? location.origin : undefined
  // A pipeline hands on an unset variable as an empty text.
  const host = (setting: string | undefined, fallback: string) =>
    ownOrigin ?? (setting?.replace(/\/+$/, '') || fallback)

  const resourceSite = host(settings.VITE_RESOURCE_SITE, 'https://resources.brivana.example')
  return {
    release: Number(settings.VITE_RELEASE) || 9.2,
    hostService: host(settings.VITE_HOST_SERVICE, 'https://games.brivana.example'),
    resourceSite,
    hostResource: `${resourceSite}/app/`,
    scratchTicketSite: host(settings.VITE_SCRATCH_TICKET_SITE, 'https://tickets.brivana.example'),
    verificationHost: host(settings.VITE_VERIFICATION_HOST, 'https://verify.brivana.example'),
    drawInformationSite: host(settings.VITE_DRAW_INFORMATION_SITE, 'https://draws.brivana.example'),
    nationalLotteryHost: host(settings.VITE_NATIONAL_LOTTERY_HOST, 'https://nivarra.example'),
    nationalLotteryTicketSite: host(
      settings.VITE_NATIONAL_LOTTERY_TICKET_SITE,
      'https://tickets.nivarra.example',
    ),
    nationalLotteryQrHost: settings.VITE_NATIONAL_LOTTERY_QR_HOST || 'qr.nivarra.example',
    quickPlayPointOfSale: settings.VITE_QUICK_PLAY_POINT_OF_SALE || 'BV0001',
    scratchTicketHeader: settings.VITE_SCRATCH_TICKET_HEADER || undefined,
    streamingSite: host(settings.VITE_STREAMING_SITE, 'https://streaming.brivana.example'),
    streamIdentifier: settings.VITE_STREAM_IDENTIFIER || '0'.repeat(32),
    analyticsOrganisation: settings.VITE_ANALYTICS_ORGANISATION ?? '',
    cloud: settings.VITE_CLOUD_CONFIGURATION
      ? (JSON.parse(settings.VITE_CLOUD_CONFIGURATION) as CloudWebConfiguration)
      : NO_CLOUD_PROJECT,
  }
}

export const DEPLOYMENT = readDeployment(import.meta.env)
