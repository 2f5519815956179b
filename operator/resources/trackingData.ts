/** Pages and events by their path, static/trackingData.json. */
export const TRACKING_DATA = {
  HOME: {
    LOTTERIE: page('/Home/Lotterie', 'home'),
  },
  DIECI_E_MARBO: {
    S2_COMPILAZIONE_SCHEDINA: page('/10eMarbo/Schedina', 'giochi'),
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
