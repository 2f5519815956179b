/** Pages and events by their path, static/trackingData.json. */
export const TRACKING_DATA = {
  HOME: {
    LOTTERIE: page('/Home/Lotterie', 'home'),
  },
  DIECI_E_MARBO: {
    S1_SCELTA_NUMERI: page('/10eMarbo/Numeri', 'giochi'),
    S2_COMPILAZIONE_SCHEDINA: page('/10eMarbo/Schedina', 'giochi'),
    S3_RIEPILOGO: playPage('/10eMarbo/Riepilogo', '$OPZIONI_GIOCATA_ADOBE'),
    S4_DETTAGLIO_GIOCATA: playPage('/10eMarbo/Acquisto', '$ORODOPPIOORO - $OVERTIME'),
    S4_SCHEDINA_VIRTUALE: page('/10eMarbo/Prenotazione', 'giochi'),
    RIEPILOGO_ERRORE: errorEvent('10emarbo', 'errore riepilogo'),
    GIOCA_ONLINE_ERRORE: errorEvent('10emarbo', 'errore gioca online'),
    CONFERMA: {
      event: {
        eventCategory: '10emarbo',
        eventAction: 'conferma',
        eventLabel: '$AUTENTICAZIONE',
      },
    },
  },
}

function page(path: string, siteSection: string) {
  return { pageview: { page: path, gaToAdobe: { model: 'GA-TO-ADOBE-PAGE', siteSection } } }
}

/** A step of a game, reported with the options of its play. */
function playPage(path: string, opzioni_giocata: string) {
  const { pageview } = page(path, 'giochi')
  return { pageview: { ...pageview, gaToAdobe: { ...pageview.gaToAdobe, opzioni_giocata } } }
}

function errorEvent(eventCategory: string, eventAction: string) {
  return { event: { eventCategory, eventAction, eventLabel: '$ERROR_MESSAGE' } }
}
