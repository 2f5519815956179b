const videoSrc = {
  js: '{hostService}/player/video-player.js',
  css: '{hostService}/player/video-player.css',
  cacheVersion: 1,
}

const playerOptions = (game: string) => ({
  poster: '{hostResource}info/assets/img/tutorial/estrazione.svg#svgView(viewBox(0,176,390,219))',
  fluid: true,
  playsinline: true,
  disablePictureInPicture: true,
  liveui: true,
  sources: [{ src: `{hostService}/live/${game}/playlist.m3u8`, type: 'application/x-mpegURL' }],
})

const controlBar = { pictureInPictureToggle: false, remainingTimeDisplay: false }

/** The windows in which the draws are shown live, and the players for them. */
export const LIVE_STREAMS = {
  streamingMarboAttivazione: {
    enabled: true,
    giorniSettimanali: [2, 4, 5, 6],
    fasciaOraria: { start: { hour: 19, minute: 45 }, end: { hour: 21, minute: 15 } },
    videoPlayerConfig: {
      name: 'streamingMarbo',
      videoSrc,
      options: { ...playerOptions('marbo'), autoplay: 'muted', controls: true, controlBar },
    },
  },
  /**
   * Off: else it would open its card by itself in every run on such an evening. To watch it:
   * POST /operator/document {"name":"info/data/config/homeConfig.json","change":
   * {"globalConfigurations":{"streaming10eMarboAttivazione":{"enabled":true}}}}
   */
  streaming10eMarboAttivazione: {
    enabled: false,
    giorniSettimanali: [2, 4, 6],
    fasciaOraria: { start: { hour: 19, minute: 0 }, end: { hour: 19, minute: 50 } },
    videoPlayerConfig: {
      name: 'streaming10eMarbo',
      videoSrc,
      options: { ...playerOptions('10emarbo'), autoplay: false, controls: true, controlBar },
    },
    videoFloatingPlayerConfig: {
      name: 'streamingDieciMarboFloatingPlayer',
      videoSrc,
      options: { ...playerOptions('10emarbo'), autoplay: true, controls: false },
    },
  },
}
