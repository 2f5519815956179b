/*
 * Builds two pieces of app configuration for checking a lottery ticket: the addresses and actions
 * of the check, and the texts shown for each outcome. The first is a constant, while the texts are
 * made by a function because they carry the date of the final draw. That date comes in as
 * 2026-01-06 and is turned into 06/01/2026. Names in braces, such as {data_estrazione_finale} or
 * {hostService}, stand in ordinary strings, so they leave here unreplaced and must be kept letter
 * for letter.
 */
import { openInfoPage } from './infoPages'

/** The app hands these records on as they are, so a page stands under `link`. */
function openPage(page: Parameters<typeof openInfoPage>[0]) {
  // Only the name of the field changes: the target that openInfoPage gives comes out as link, and
  // the type stays. The other actions here, which open a section or a route, keep target.
  const { type, target } = openInfoPage(page)
  return { type, link: target }
}

/**
 * One object serves both the close action of the iframe and the button under an outcome, so a
 * change here moves both of them.
 */
const scanAnother = { type: 'OPEN-SECTION', target: 'verify' }

/** Where a ticket of the national lottery is checked, `vvKDV` of the configuration file. */
export const LOTTERY_CHECK = {
  esito: {
    checkCode: '{hostService}/nivarra/checkCode',
    url: '{hostService}/nivarra/esito',
  },
  iframe: {
    url: '{partnerOrigin}/nivarra/registrazione?channelMessage=BRVSYSNETIFRAME',
    actions: {
      close: scanAnother,
      archive: { type: 'ROUTER-NAVIGATE', target: 'ArchivioNivarraPDV' },
      acquire: { type: 'OPEN-SECTION', target: 'vetrinaNivarra' },
      newsletter: openPage('regolamenti/nivarra/premi'),
    },
  },
}

/** What the app says about a checked ticket, info/data/config/verificaVinciteKdvConfig.json. */
export const lotteryCheckTexts = (finalDate: string) => ({
  esito: {
    data_estrazione_finale: finalDate.split('-').reverse().join('/'),
    messages: {
      end: {
        title: 'Questa edizione si è conclusa',
        subtitle: 'I biglietti non sono più verificabili in app.',
      },
      registered: {
        title: 'Il tuo biglietto è registrato',
        subtitle: 'Conservalo: partecipa all’estrazione finale del {data_estrazione_finale}.',
      },
      registered_punto_vendita: {
        title: 'Biglietto già registrato',
        subtitle: 'Conservalo: partecipa all’estrazione finale del {data_estrazione_finale}.',
      },
      win: {
        title: 'Complimenti! <small>Il tuo biglietto è vincente</small>',
        image: '{hostResource}info/assets/img/nivarra/esito-vincente.svg',
      },
      lose: {
        title: 'Il biglietto non ha ancora vinto',
        title_2: 'Il biglietto {serie}&nbsp;{numero} non è vincente',
      },
      error: {
        title: 'Esito non disponibile',
        subtitle:
          'Non siamo riusciti a verificare il biglietto. Riprova più tardi o chiedi in un punto vendita.',
      },
    },
    footer: {
      button: { title: 'Verifica un altro biglietto', action: scanAnother },
      more_info: { title: 'Maggiori informazioni', action: openPage('regolamenti/nivarra') },
    },
    faq: {
      vincitaFinale: '* Premio dell’estrazione finale.',
      vincitaTV: '** Premio assegnato durante la trasmissione.',
      lose_faq:
        '<b>Conserva il biglietto:</b> partecipa all’estrazione finale del {data_estrazione_finale}.',
      info: {
        text: 'Hai 180 giorni per chiedere il premio. <a class="faq_info_action">Scopri come riscuoterlo</a>',
        action: openPage('regolamenti/nivarra/riscossione'),
      },
      ticket:
        '<b>Conserva il biglietto.</b> Solo l’originale, integro, dà diritto a un premio: fa fede l’elenco ufficiale dei biglietti vincenti.',
    },
    banner: {
      visible: true,
      banners: [
        {
          url: '{hostResource}info/assets/img/banner/nivarra.svg',
          gameName: 'Nivarra, la lotteria nazionale',
          action: { type: 'OPEN-SECTION', target: 'nivarra' },
        },
      ],
    },
  },
})
