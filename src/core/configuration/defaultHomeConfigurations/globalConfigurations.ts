/*
 * Builds the default settings that several screens have in common, as nested plain data. The main
 * function puts the record together and leaves the streams, player files and page links to small
 * helpers. The helpers create new objects on every call, so a caller may change its record without
 * affecting the next one. Two kinds of address occur side by side: streaming addresses are
 * complete at once, while most pictures and pages still carry a placeholder that has to be filled
 * before use.
 */
import { DEPLOYMENT } from '../deployment'

/**
 * There is no "$" before the brace, so {hostResource} stays in the result as literal text. No
 * slash follows it because the resource host already ends with one: 'cart/card_marbo.png' gives
 * {hostResource}info/assets/img/cart/card_marbo.png.
 */
const image = (name: string) => `{hostResource}info/assets/img/${name}`
/**
 * Holds no placeholder, so filling in the host leaves it unchanged. It resolves against the
 * address of whatever uses it.
 */
const relativeImage = (name: string) => `../info/assets/img/${name}`

/** What several screens share: the play slips, the header and the live draw streams. */
export function globalConfigurations() {
  return {
    streamingMarboAttivazione: marboStream(),
    schedinaMarbo: {
      dettaglioCarrello: { urlImage: image('cart/card_marbo.png') },
      opzioni: {
        boxOro: {
          title: '+ Aggiungi Zevoro Rez',
          urlBanner: relativeImage('marbo/banner_oro.png'),
          urlImgTopLeft: relativeImage('marbo/logo_oro.png'),
          info: { titolo: 'Opzione Zevoro Rez', desc: 'testo relativo alla opzione oro.' },
        },
      },
    },
    schedina10eMarbo: {
      dettaglioCarrello: { urlImage: image('cart/card_10emarbo.png') },
      numbers: {
        banner: {
          visible: true,
          urlImage: image('10emarbo/banner_numbers.jpg'),
          visibleRepeat: 3,
          key: 'DIECIEMARBO_NUMBERS_BANNER',
        },
      },
      opzioni: {
        boxOro: {
          title: 'Aggiungi le opzioni Oro alla giocata',
          urlImageNumeriOro: image('10emarbo/numeri_oro.png'),
        },
        boxExtra: {
          title: '10eMARBO diventa EXTRA',
          desc: 'Ulteriori 15 numeri per provare a vincere',
          urlImageExtra: image('10emarbo/extra.png'),
        },
        boxGong: {
          desc: 'Scegli un numero da 1 a 90, una nuova estrazione per te',
          urlImageGong: image('10emarbo/gong.png'),
        },
      },
      preconvalida: {
        boxOro: {
          title: 'Vinci premi più ricchi',
          urlImageNumeriOro: image('10emarbo/numeri_oro.png'),
        },
        boxExtra: {
          title: 'Partecipa ad un’altra estrazione',
          urlImageExtra: image('10emarbo/extra.png'),
        },
        boxGong: {
          title: 'Scegli un altro numero',
          urlImageGong: image('10emarbo/gong.png'),
        },
      },
    },
    schedinaDorabella: {
      dettaglioCarrello: { urlImage: image('cart/card_dorabella.png') },
      numbers: {
        banner: {
          visible: false,
          urlImage: image('dorabella/banner_numbers.jpg'),
          visibleRepeat: 3,
          key: 'DR_NUMBERS_BANNER',
        },
      },
      opzioni: {
        boxExtra: { urlImageExtra: image('dorabella/extra.png') },
        boxSuggerimentiEstrazioni: {
          descrizione:
            'La giocata vale per la <span>prima estrazione disponibile</span>, oppure puoi scegliere:',
        },
      },
      preconvalida: { boxExtra: { urlImageExtra: image('dorabella/extra.png') } },
    },
    mainHeader: {
      descrizione10eMarbo: { ...gamePage(), hideNavBar: true },
      descrizioneMarbo: gamePage(),
      descrizioneDorabella: gamePage(),
    },
    streaming10eMarboAttivazione: dieciEmarboStream(),
  }
}

/**
 * Returns a new object for each game. The 10eMarbo entry spreads it and adds hideNavBar, which the
 * other two do not have.
 */
function gamePage() {
  return {
    type: 'OPEN-LINK-INT',
    target: '{hostResource}info/pages/generiche/template.html',
  }
}

/**
 * The window runs from 19:45 to 21:15, ninety minutes, with hour and minute kept as separate
 * numbers. By the day numbering that the 10eMarbo description spells out, where 0 is Sunday, the
 * days 2, 4 and 6 are Tuesday, Thursday and Saturday.
 */
function marboStream() {
  return {
    urlService: `${DEPLOYMENT.streamingSite}/player/marbo.html`,
    enabled: true,
    description: 'Diretta del Marbo: giorni e fascia oraria in cui il video è attivo',
    giorniSettimanali: [2, 4, 6],
    fasciaOraria: { start: { hour: 19, minute: 45 }, end: { hour: 21, minute: 15 } },
    videoPlayerConfig: {
      name: 'streamingMarbo',
      videoSrc: playerFiles(),
      options: {
        poster: '',
        autoplay: 'muted',
        playsinline: true,
        controls: true,
        controlBar: { pictureInPictureToggle: false },
        disablePictureInPicture: true,
        liveui: true,
        sources: [streamSource(`${DEPLOYMENT.streamingSite}/live/marbo/playlist.m3u8`)],
      },
    },
  }
}

/**
 * Describes one live stream for two players, with a single window of fifty minutes, from 19:00 to
 * 19:50, that applies to both. The embedded player waits for the user and shows controls; the
 * floating one starts by itself and shows none.
 */
function dieciEmarboStream() {
  // Spread first into both players, so a key that a player sets after it wins over the common
  // value. The values are all flat, so each spread is a full copy and the players share no object.
  const options = {
    poster: './info/assets/img/banners/banner_news.jpg',
    fluid: true,
    playsinline: true,
    disablePictureInPicture: true,
    liveui: true,
    errorDisplay: false,
  }
  return {
    enabled: true,
    description:
      'Diretta del 10eMarbo: giorni e fascia oraria in cui il video è attivo. Giorni: 0:D|1:L|2:M|3:M|4:G|5:V|6:S',
    giorniSettimanali: [2, 4, 6],
    fasciaOraria: { start: { hour: 19, minute: 0 }, end: { hour: 19, minute: 50 } },
    videoPlayerConfig: {
      name: 'streaming10eMarbo',
      videoSrc: playerFiles(),
      options: {
        ...options,
        autoplay: false,
        controls: true,
        controlBar: { pictureInPictureToggle: false, remainingTimeDisplay: false },
        sources: [streamSource('test')],
      },
      wowzaConfig: liveSignalling(),
    },
    videoFloatingPlayerConfig: {
      name: 'streamingDieciMarboFloatingPlayer',
      videoSrc: playerFiles(),
      options: {
        ...options,
        autoplay: true,
        controls: false,
        controlBar: { pictureInPictureToggle: false },
        sources: [streamSource('./test.m3u8')],
      },
      wowzaConfig: liveSignalling(),
    },
  }
}

/**
 * Called once per player, so each has its own object although the files are the same. The player
 * comes from the streaming site and not from the resource host.
 */
function playerFiles() {
  return {
    css: `${DEPLOYMENT.streamingSite}/player/video-player.css`,
    js: `${DEPLOYMENT.streamingSite}/player/video-player.js`,
    cacheVersion: 1,
  }
}

/**
 * The type is the one for HLS playlists, so every source built here is announced as such, whatever
 * its address looks like.
 */
function streamSource(src: string) {
  return { src, type: 'application/x-mpegURL' }
}

/**
 * Uses hostname rather than host because hostname leaves out the port: a site on port 5173 would
 * otherwise end up with two ports, 5173 and 8080. The URL constructor throws on a site without a
 * scheme, and building the whole default record would then fail with it.
 */
function liveSignalling() {
  return {
    sdpUrl: `wss://${new URL(DEPLOYMENT.streamingSite).hostname}:8080/webrtc-session.json`,
    applicationName: 'WebRTC',
    streamName: 'live_720p',
    streamIdentifier: DEPLOYMENT.streamIdentifier,
  }
}
