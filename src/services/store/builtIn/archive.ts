/*
 * Builds the fallback layout of the archive pages and the settings of the two remote detail pages.
 * The fixed parts are constants made once from the entry helpers, and the two exported functions
 * add what depends on the lottery hosts. The constants are shared by the results of all calls, so
 * a caller that changed one in place would change it for the others.
 */
import { entry, GAME_BUTTONS, openSection, titleBar } from './entries'
import { receiptTemplates, remoteTicketsUrl, type LotteryHosts } from './lotteryAddresses'

/**
 * The default button text agrees with the feminine "giocate"; the ticket list passes "Vedi Altri"
 * for "biglietti".
 */
const listTexts = (title: string, emptyText: string, showMoreText = 'Vedi Altre') => ({
  header: { title },
  content: { emptyText },
  footer: { showMoreText },
})

const PENDING = listTexts('Da estrarre', 'Nessuna giocata in attesa di estrazione')
const DRAWN = listTexts('Estratte', 'Nessuna giocata estratta')
const BOOKED = listTexts("Giocate con QR code dall'app", 'Nessuna giocata in attesa di scansione')

/**
 * Puts the name into the title as well, which `entry` alone would leave empty.
 */
const list = (name: string, position: number, config: object) =>
  entry(name, position, config, { title: name })

const POINT_OF_SALE = {
  components: [
    entry('ScanBanner', 0, {
      description: 'Hai giocato in punto vendita?<br>Salva lo scontrino in app.',
      button: { title: 'Scansiona', icon: '', action: openSection('verify') },
    }),
    entry('ArchiveFilters', 1, { defaultFilters: {} }),
    list('ArchiveNotExtracted', 2, { ...PENDING, components: [] }),
    list('ArchiveExtracted', 3, { ...DRAWN, components: [] }),
    list('ArchiveQrBooking', 4, { ...BOOKED, components: [] }),
  ],
}

const ONLINE_PLAYS = {
  components: [
    entry('ArchiveFilters', 0, { defaultFilters: {} }),
    entry('ArchiveNotExtracted', 1, PENDING),
    entry('ArchiveExtracted', 2, DRAWN),
    entry('PlayGames', 3, GAME_BUTTONS),
  ],
  config: {
    components: [entry('PlayGames', 1, GAME_BUTTONS)],
    options: { openDetail: { APP_IOS: 'internal', APP_ANDROID: 'internal', APP: 'internal' } },
  },
}

export function archiveLayout(lottery: LotteryHosts) {
  const tickets = {
    ...listTexts('Tutti i biglietti', 'Nessuna giocata presente', 'Vedi Altri'),
    remoteTicketsUrl: remoteTicketsUrl(lottery),
  }
  return {
    components: [
      titleBar({ back: true, class: 'archivioHeader', title: 'Archivio biglietti e giocate' }),
    ],
    PuntoVendita: POINT_OF_SALE,
    Online: {
      ArchivioGiochiMarbo: ONLINE_PLAYS,
      ArchivioNivarra: {
        components: [list('ticketsContainer', 0, tickets), entry('PlayGames', 1, GAME_BUTTONS)],
      },
    },
  }
}

/** The two pages that show a play's details from outside. */
export function detailSettings(lottery: LotteryHosts) {
  // One object serves both pages, so they are switched together.
  const removeGetParameters = { enabled: true, detail: 'attiva/disattiva la funzionalità' }
  return {
    RemoteOnlineDetail: { config: { removeGetParameters } },
    RemoteNvDetail: { config: { ...receiptTemplates(lottery), removeGetParameters } },
  }
}
