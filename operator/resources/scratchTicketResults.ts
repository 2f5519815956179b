/*
 * Holds the data shown around the result of a scratch ticket: a promotion and background pictures
 * in one constant, banners by game in the other. Both get their picture addresses from picture(),
 * and the promotion's button spreads in what openInfoPage returns. All of it is put together once,
 * while the module loads.
 */
import { openInfoPage } from './infoPages'

/**
 * {hostResource} has no dollar sign, so it is not filled in here and stays in the address as a
 * placeholder.
 */
const picture = (name: string) => `{hostResource}info/assets/img/${name}.svg`
const BY_DAY = picture('scalfito/esito-giorno')
const BY_NIGHT = picture('scalfito/esito-sera')

/** What stands around the result of a scratch ticket, info/data/config/verificaVinciteScfConfig.json. */
export const SCRATCH_RESULT_CONFIG = {
  promo_banner: [
    {
      gamecode: '11080',
      enabled: true,
      scheduler: { time: 4 },
      image: picture('news/piazza'),
      title: 'Gioca anche online',
      text: 'Apri un conto gioco: ti aspetta un bonus di benvenuto.',
      button: { title: 'Scopri i bonus', ...openInfoPage('generiche/rivenditori') },
      promoRetailers: [
        {
          retailerCode: '1001::a',
          bonus: { descrizione: 'Fino a 20 € per chi apre il conto' },
          bonusUrl: '{partnerOrigin}/rivenditori/ormavero/pagine/registrazione',
        },
      ],
    },
  ],
  backgrounds: {
    types: {
      DEFAULT: { DEFAULT: BY_DAY, WIN: BY_NIGHT, BIGWIN: BY_NIGHT },
    },
    gameCodeList: [],
  },
}

/**
 * One box can serve several games, whose codes then share a single string, as in "11080, 11083".
 * `name` is a path below the image folder without ".svg", which picture() adds.
 */
const box = (gamecode: string, name: string, link: string, linkType: string) => ({
  data: { gamecode, image: picture(name), link, linkType, promo: false },
})

/** The banner under the result, by game, info/data/config/result-boxes.mobile.json. */
export const RESULT_BOXES = {
  components: [
    box(
      '11080, 11083',
      'banner/gran-pavese',
      '{partnerOrigin}/scalfito/biglietti/giochi/11080',
      'scf',
    ),
    box('11081', 'banner/nivarra', '', 'Nivarra'),
    box(
      '11082',
      'banner/gran-pavese',
      '{partnerOrigin}/scalfito/online/giochi/11080?mode=tryGame',
      'scfonline',
    ),
  ],
}
