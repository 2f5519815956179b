/**
 * Holds the settings of the app's account screens as plain data: login, the choice of a retailer,
 * the buttons of the games and the profile. Nothing is computed from a player; texts, pictures and
 * actions are fixed, and an action pairs a type with the target or url it opens. Names in braces,
 * such as {hostResource}, stand in the strings as they are and are not filled in here. The card on
 * responsible gaming is one object shared by the login and profile screens, so a change to it
 * shows in both.
 */
const responsibleGaming = {
  type: 'InfoCardBox',
  name: 'gioco-responsabile',
  position: 1,
  visible: true,
  logo: '{hostResource}info/assets/img/maggiorenni.svg',
  title: 'Gioco responsabile',
  description: 'Decidi prima quanto tempo e quanto denaro dedicare al gioco.',
  allTappable: true,
  onTap: {
    title: '',
    icon: 'arrow',
    action: {
      type: 'OPEN-LINK-INT',
      target: '{hostResource}info/pages/generiche/gioco-responsabile.html',
    },
  },
}

/**
 * Keeps the games' buttons alike but for their style and section. The two are separate values that
 * need not match: the style "dorabella" goes with the section "plurimeDorabella", so neither can
 * be derived from the other.
 */
const playButton = (style: string, target: string) => ({
  title: 'Gioca',
  icon: '',
  class: style,
  action: { type: 'OPEN-SECTION', target },
})

/** The account screens, info/data/config/profileConfig.json. */
export const PROFILE_CONFIG = {
  login: {
    title: 'Accedi',
    back: false,
    subTitle: 'Accedi al tuo conto gioco',
    components: [responsibleGaming],
    migrazioneBoxs: [
      {
        resellerID: '1010',
        visible: true,
        header_banner: '{hostResource}info/assets/img/rivenditori/ormavero.svg',
        testo_1: '<b>Belventura passa a Ormavero.</b> Il tuo conto gioco ti aspetta lì.',
        btn_accedi: 'Accedi con Ormavero',
        reselerToSwitch: '1001::a',
        testo_2: 'Non hai ancora spostato il conto?',
        btn_prosegui: 'Prosegui con Belventura',
        btn_prosegui_grande: false,
        testo_3: 'Il saldo e i movimenti passano con te.',
        link_assistenza: {
          action: {
            type: 'OPEN-LINK-EXT',
            url: '{partnerOrigin}/rivenditori/belventura/pagine/assistenza',
          },
        },
        numero_assistenza: '800 000 000',
      },
    ],
  },
  retailers: {},
  register: {
    subTitle: 'Scegli dove aprire il tuo conto gioco',
    openListResellers: false,
    filterNumberListResellers: 10,
  },
  PlayGames: {
    buttons: [
      playButton('dieciemarbo', '10eMarbo'),
      playButton('dorabella', 'plurimeDorabella'),
      playButton('marbo', 'Marbo'),
    ],
  },
  profile: {
    banners: [
      {
        url: '{hostResource}info/assets/img/banner/limiti.svg',
        gameName: 'I tuoi limiti',
        action: { type: 'OPEN-LINK-EXT', target: 'limiti', logged: true },
      },
      {
        url: '{hostResource}info/assets/img/banner/gran-pavese.svg',
        resellers: ['1001::a', '1000::a'],
        gameName: 'Gran pavese',
        action: { type: 'OPENGAME-SCF', target: 'vetrinaSF', idGioco: 11080 },
      },
    ],
    components: [responsibleGaming],
    movements: { emptyText: 'Non ci sono movimenti in questo periodo' },
  },
}
